#pragma once
#include <string>
#include <vector>

#include "Olympus/CityState.h"
#include "SceneMap/tile/MapTarget.h"
#include "UISystem/UIManager.h"

// The menu over the royal city or a temple of the world map: how the war for it stands, who holds it, and what the player
// may do there. It is about one place: whatever is told of another never paints it.
Page HolderMenu_Open(const MapTarget& place, const std::string& title, Action introduce);
Page HolderMenu_Of(zgame::Tile tile);  // the open one, if it is about that tile
const MapTarget& HolderMenu_Place();
void HolderMenu_Close();

void HolderMenu_ShowState(const Page& page, const CityState& state);

struct Holder {
  std::string alliance, owner;  // whole lines; without one it is hidden
  int64_t user = 0;             // whose portrait it shows
  int icon = 0;
  std::string avatar = {};
  bool isEnemy = false;  // he is about to take it
};
std::string HolderMenu_Line(const char* prefixKey, const std::string& name);  // without a name, that nobody has it
void HolderMenu_ShowHolder(const Page& page, const Holder& holder);

// Up to four choices. A choice of the map's own menu (MENUFUNC_...) looks and does as it does there.
struct HolderChoice {
  HolderChoice(const char* caption, Action run, bool enabled = true)
      : caption(caption), run(std::move(run)), enabled(enabled) {}
  explicit HolderChoice(int function) : function(function) {}

  const char* caption = "";
  Action run;
  bool enabled = true;
  int function = 0;
};
void HolderMenu_ShowChoices(const Page& page, const std::vector<HolderChoice>& choices);
