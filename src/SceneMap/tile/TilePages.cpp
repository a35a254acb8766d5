#include "SceneMap/tile/TilePages.h"

#include <set>
#include <utility>

#include "SceneMap/map/GameLevel.h"
#include "host/Kept.h"

namespace {
Kept<std::set<std::string, std::less<>>> opened;
}

Page TilePage_Open(std::string_view page) {
  opened->emplace(page);
  return UI_OpenAnew(page);
}

void TilePages_Close() {
  worldmap_CloseCurActivePanel();
  for (const std::string& page : std::exchange(*opened, {})) UI_ClosePageLayerByName(page);
}
