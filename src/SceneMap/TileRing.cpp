/*
 * Shows a tile's menu as a ring placed in the map at the tile itself. Only one ring exists at a
 * time: opening first closes the former one, then creates, places and fills the new one and moves
 * the camera if it reaches over the screen's edge. The menu and its target are kept together until
 * closing, so that later details find them.
 */
#include "SceneMap/TileRing.h"

#include <algorithm>

#include "Cinematic/Guide.h"
#include "Enum/Guide.h"
#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "Enum/Zorder.h"
#include "SceneMap/TileFacts.h"
#include "SceneMap/TileFoot.h"
#include "SceneMap/TileFunctions.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "host/GameLogic.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "outside/UserOption.h"
#include "protobuf/map2.pb.h"

namespace {
struct State {
  // Empty while no ring is open, which is what the other functions test.
  Node m_menu;
  MapTarget m_target;
} state;

// The places for one function, for two, three and four. Guides know them by these numbers.
constexpr int kPlaces[4][4] = {{309}, {310, 311}, {312, 313, 314}, {312, 313, 314, 129}};

// Profiles have a button of their own here.
std::vector<int> Functions(const MapTarget& target) {
  // Joins the rows into one list in their order: {A, PlayerInfo} and {B} become {A, B}.
  std::vector<int> functions;
  for (const std::vector<int>& row : TileMenu_Rows(target))
    for (const int function : row)
      if (function != MENUFUNC_PlayerInfo) functions.push_back(function);
  return functions;
}
// How far a stretch around a point reaches over the nearer end of the screen.
double Over(double middle, double length, double screen) {
  // Positive if it reaches over the low end, negative over the high end, 0 if it fits. On a screen
  // of 1000, a length of 300 around 50 gives 150 - 50 = 100, and around 950 it gives -(950 + 150 -
  // 1000) = -100.
  return std::max(length / 2 - middle, 0.0) - std::max(middle + length / 2 - screen, 0.0);
}
void BringOnScreen(const Node& menu) {
  zgame::CGameMapLevel map = GetGameLogicManager().GetCurGameMapLevel();
  // The menu's position belongs to the map's root node and must become a screen position before it
  // can be compared with the screen's size.
  const zgame::Point at = map.GetRootNode().convertToWorldSpace(menu.getPosition());
  const zgame::Size screen = zgame::Screen_GetVisibleSize(), size = menu.getContentSize();
  const zgame::Point offset{Over(at.x, size.width, screen.width), Over(at.y, size.height, screen.height)};
  if (offset.x || offset.y) map.MoveCameraByOffset(offset, 0.2);
}
}  // namespace

void TileRing_Open(const MapTarget& target) {
  // Comes before the tests, so the former ring goes even if no new one opens.
  TileRing_Close();
  if (target.kind != enActorType_None && !target.object) return;
  if (target.kind == enActorType_WildGroupWarrior && target.object.GetTile()->rebel().stat() != BARBARIAN_REBEL) return;
  const Page menu = UI_CreatePageLayer("UI/ui_newcitymenu");
  if (!menu) return;
  state.m_menu = menu;
  state.m_target = target;
  menu.setPosition(zgame::GetMapPosByTilePos(target.tile.x, target.tile.y));
  zgame::CZGUtils::AddInMap(menu, enMapZorder_MapTop);
  zgame::CZGUtils::SetCurrentControlPanel(menu);

  OnTouch(menu, "Back", StartClosePanel);
  const std::string title = TileFacts_Show(menu, target);
  Write(menu, "Title", title);
  const int64_t holder = TileMenu_Holder(target);
  Show(menu, "Profile", holder > 0);
  Say(menu, "Profile", "LC_COMMON_PlayerInfo_OwnDetails");
  OnTouch(menu, "Profile", [holder] { UserOption_PlayerInfo_Request(holder); });
  const std::vector<int> functions = Functions(target);
  // The number of functions picks the row of places: three take kPlaces[2], the controls 312, 313
  // and 314. With none the loop doesn't run and the table isn't read.
  for (size_t i = 0; i < functions.size(); ++i)
    TileFacts_ShowFunction(UI_Find(menu, kPlaces[functions.size() - 1][i]), functions[i], target);
  Tile_ShowFoot(menu, target.tile, title);
  // Needs the position set above, as it measures from there.
  BringOnScreen(menu);
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_MapMenuOpen);
}

void TileRing_ShowResource(const protocol::ResTileDetail& resource) {
  if (state.m_menu && state.m_target.tile == WildMap_GetTarget().tile)
    TileFacts_ShowResource(state.m_menu, state.m_target, resource);
}

void TileRing_Close() {
  if (!state.m_menu) return;
  // Another panel may have become the current one meanwhile, and it must stay so.
  if (zgame::CZGUtils::GetCurrentControlPanel() == state.m_menu) zgame::CZGUtils::SetCurrentControlPanel({});
  state.m_menu.removeFromParent();
  // Comes last because the lines above still need m_menu. Once it is empty, closing again does
  // nothing.
  state = {};
}

MODULE(Maps, TileRing) { state = {}; }
