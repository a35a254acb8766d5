#pragma once
#include <string>
#include <vector>

#include "Olympus/CityState.h"
#include "SceneMap/tile/MapTarget.h"
#include "UISystem/UIManager.h"

// The menu of the royal city or a temple on the world map: the state of its war, its holder, and what the player can do
// there. It always belongs to one tile, so notifications about another tile don't refresh it.
Page HolderMenu_Open(const MapTarget& place, const std::string& title, Action introduce);
Page HolderMenu_Of(zgame::Tile tile);  // the open menu if it belongs to this tile, otherwise an empty page
const MapTarget& HolderMenu_Place();
void HolderMenu_Close();

void HolderMenu_ShowState(const Page& page, const CityState& state);

struct Holder {
  std::string alliance, owner;  // complete lines of text; an empty one is hidden
  int64_t user = 0;             // the player whose portrait is shown; 0 for none
  int icon = 0;
  std::string avatar = {};
  bool isEnemy = false;  // `owner` is an attacker who holds the place for now, shown in red
};
std::string HolderMenu_Line(const char* prefixKey, const std::string& name);  // `name` is empty if nobody holds the place
void HolderMenu_ShowHolder(const Page& page, const Holder& holder);

// A button of the menu. There are at most four. With a command of the tile menu (MENUFUNC_...), the button looks and works
// like there.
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
