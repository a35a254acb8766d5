#include "SceneMap/TileMenu.h"

#include <map>

#include "host/Kept.h"
#include "outside/NotAvailable.h"

namespace {
std::map<int, TileCommand>& Commands() {
  static Kept<std::map<int, TileCommand>> commands;
  return *commands;
}
}  // namespace

void TileMenu_OnTouch(int function, TileCommand command) { Commands()[function] = command; }

void TileMenu_Run(int function, const MapTarget& target, const TileChoice& choice) {
  const auto found = Commands().find(function);
  if (found != Commands().end()) found->second(MapTarget(target), choice);  // a copy: the menu closes with its own
}

void WorldmapBuilding_OpenMapBuildingMenu(int, int, int) { NotAvailable(__func__); }
void WorldmapBuilding_RefreshBuildingMenu(const protocol::ResTileDetail&) {}
void StartClosePanel() {}
