/*
 * Builds the tile menu as a ring of buttons on the map and keeps one ring open at a time.
 * WorldmapBuilding_SetMapBuildingMenu closes the old ring, finds the target, hides the map label
 * of the object and fills in facts and buttons. It returns the ring, on which the functions for
 * the opening animation and the camera work. worldmap_CloseCurActivePanel removes the ring, shows
 * the label again and clears the shared state.
 */
#include "SceneMap/tile/TileRing.h"

#include <algorithm>

#include "Cinematic/Guide.h"
#include "Enum/Guide.h"
#include "Enum/Tile.h"
#include "Enum/Zorder.h"
#include "SceneMap/tile/TileFacts.h"
#include "SceneMap/tile/TileFunctions.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Time.h"
#include "host/AccountData.h"
#include "host/Actions.h"
#include "host/GameLogic.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "protobuf/map2.pb.h"

namespace {
struct State {
  Node m_menu;
  MapTarget m_target;
  Node m_label;  // the map label that the menu hides
} state;

constexpr const char* kRows[] = {"Time", "Rest", "Bonus", "Foot"};  // rows below the commands

// Only the player who captures the fort and the player who loses it see that it changes hands.
bool ChangesHands(const MapTarget& target) {
  const int64_t me = GetAccountData().GetPlayerUserID();
  // The capture is under way while its end time is still ahead. The two sides are the holder
  // according to the menu and the owner stored in the object.
  return target.object.GetTile()->fort().endtime() > GetCurrServerTime() &&
         (me == TileMenu_Holder(target) || me == target.object.GetOwnderUserId());
}

// Returns the commands of the tile without the player's profile, which has its own button in the ring.
std::vector<int> Functions(const MapTarget& target) {
  std::vector<int> functions;
  // The grouping in rows matters only to the menu page. The ring needs one flat list, whose length
  // decides the group of buttons.
  for (const std::vector<int>& row : TileMenu_Rows(target))
    for (const int function : row)
      if (function != MENUFUNC_PlayerInfo) functions.push_back(function);
  return functions;
}

// Moves the rows up so that hidden rows leave no gaps.
void CloseGaps(const Node& menu) {
  // Sums the heights of the hidden rows passed so far. With heights 30, 20, 40 and 25 and with
  // Time and Bonus hidden, Rest moves up by 30 and Foot by 70.
  double gap = 0;
  for (const char* name : kRows) {
    const Node row = UI_GetNode(menu, name);
    if (row.isVisible()) WorldmapBuilding_ResetWidgetPosYByOffset(row, gap);
    else gap += row.getContentSize().height;
  }
}

// Returns how far a range around `middle` extends beyond the screen: positive at the start, negative at the end.
double Overhang(double middle, double length, double screen) {
  // With a length of 200 on a screen of 1000, a middle at 40 gives 60, one at 950 gives -50 and
  // one at 500 gives 0. If the range extends beyond both ends, the two parts offset each other.
  return std::max(length / 2 - middle, 0.0) - std::max(middle + length / 2 - screen, 0.0);
}
}  // namespace

ButtonGroups GetWildMenuButtonWidgetGroup(const Node& menu) {
  constexpr const char* kNames[] = {"First", "Second", "Third", "Fourth"};
  ButtonGroups groups = {
      {{UI_GetButton(menu, "One")}, {UI_GetButton(menu, "FirstOfTwo"), UI_GetButton(menu, "SecondOfTwo")}}};
  // The group for n commands has the index n - 1. First, Second and Third go into both groups,
  // Fourth only into the last.
  for (const size_t count : {3, 4})
    for (size_t i = 0; i < count; ++i) groups[count - 1].push_back(UI_GetButton(menu, kNames[i]));
  return groups;
}

void ResetWildMenuButtonWidget(const ButtonGroups& groups, const Node& about, const Node& time) {
  for (const std::vector<Button>& group : groups)
    for (const Button& button : group) button.setVisible(false);
  for (const char* part : {"God", "Profile"}) UI_Find(about, part).setVisible(false);
  time.setVisible(false);
}

void SetWildMenuFunctionButton(const ButtonGroups& groups, size_t buttonCount, size_t buttonIndex, int function,
                               const MapTarget& target) {
  // The count must be 1 to 4 and the index below the count. The second of three commands uses
  // groups[2][1].
  const Button& button = groups[buttonCount - 1][buttonIndex];
  SetSingleButtonByFunctionIndex(button, function, target);
  button.loadTextureNormal(TileMenu_Entry(function, target).look.picture);
}

void WorldmapBuilding_ResetWidgetPosYByOffset(const Node& widget, double offset) {
  widget.setPositionY(widget.getPositionY() + offset);
}

void WorldmapBuilding_EventClickCloseThisMenu(const Node&) { StartClosePanel(); }

Node WorldmapBuilding_SetMapBuildingMenu(int, int tileX, int tileY) {
  // Must come before the new state is stored, because closing shows the old label again and clears
  // the state. So the old ring also goes when the new tile has no menu.
  worldmap_CloseCurActivePanel();
  const std::optional<MapTarget> target = TileMenu_TargetAt({tileX, tileY});
  const Page menu = target ? UI_CreatePageLayer("UI/ui_newcitymenu") : Page();
  if (!menu) return {};
  const Node label = target->object.GetCommShowLayer();
  // A label that was already hidden isn't remembered; otherwise closing the ring would show it.
  state = {menu, *target, label.isVisible() ? label : Node()};
  label.setVisible(false);
  menu.setPosition(zgame::GetMapPosByTilePos(tileX, tileY));
  // The ring is a part of the map and would be scaled with it. The inverse cancels this: at a map
  // scale of 0.5 the ring gets 2.
  menu.setScale(1 / zgame::CZGUtils::GetCurrentLevelScale());
  zgame::CZGUtils::AddInMap(menu, enMapZorder_MapTop);
  zgame::CZGUtils::SetCurrentControlPanel(menu);

  OnTouch(menu, "Back", WorldmapBuilding_EventClickCloseThisMenu);
  const ButtonGroups buttons = GetWildMenuButtonWidgetGroup(menu);
  // Hidden before anything is filled in, so that the steps below show just what this tile needs.
  ResetWildMenuButtonWidget(buttons, UI_GetNode(menu, "Left"), UI_GetNode(menu, "Time"));
  const std::string title = TileFacts_Show(menu, *target);
  // The notice about the capture replaces the title only in the ring. The shared coordinates below
  // still get the title itself.
  Write(menu, "Title", ChangesHands(*target) ? GetGameTextChar("LC_MAP_Occupying1") : title);
  const Button profile = UI_GetButton(menu, "Profile");
  // The button carries the ID for its touch handler. Without a holder the ID isn't positive and
  // the button stays hidden.
  profile.setInt64UserData(TileMenu_Holder(*target));
  profile.setVisible(profile.getInt64UserData() > 0);
  profile.setTitleText(GetGameTextChar("LC_COMMON_PlayerInfo_OwnDetails"));
  profile.addTouchEventListener(EventClickForPlayerInfomation);
  const std::vector<int> functions = Functions(*target);
  // Without commands the loop doesn't run, so the group index count - 1 is never formed from 0.
  for (size_t i = 0; i < functions.size(); ++i)
    SetWildMenuFunctionButton(buttons, functions.size(), i, functions[i], *target);
  SetWildMenuShareCoordPanel(menu, *target, title);
  // Must follow the steps that show or hide rows, since it skips the height of those hidden at
  // this moment.
  CloseGaps(menu);
  Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_MapMenuOpen);
  return menu;
}

void WorldmapBuilding_RunMenuAction(const Node& ring) {
  const Node circle = UI_GetNode(ring, "Circle");
  circle.setOpacity(0);
  circle.runAction(zgame::FadeIn(0.4));
  for (const Node& part : circle.getParent().getChildren())
    if (part != circle && part.isVisible()) WorldmapBuilding_WildMenuChildNodeRunAction(part, 0.2, circle.getPosition());
}
void WorldmapBuilding_WildMenuChildNodeRunAction(const Node& part, double seconds, Point center) {
  // The place must be read before the part moves to the center. For the same reason, a second call
  // during the animation would take a position on the way as the final place.
  const Point place = part.getPosition();
  part.setPosition(center);
  part.setScale(0);
  part.setOpacity(0);
  part.runAction(zgame::Spawn({zgame::MoveTo(seconds, place), zgame::ScaleTo(seconds, 1), zgame::FadeIn(seconds)}));
}

void WorldmapBuilding_WildBuildingMenuAjustCamera(const Node& ring) {
  zgame::CGameMapLevel map = GetGameLogicManager().GetCurGameMapLevel();
  const zgame::Point at = map.GetRootNode().convertToWorldSpace(ring.getPosition());
  // The scale of the ring cancels that of the map, so its content size is also its size on the
  // screen.
  const zgame::Size screen = zgame::Screen_GetVisibleSize(), size = ring.getContentSize();
  const zgame::Point offset{Overhang(at.x, size.width, screen.width), Overhang(at.y, size.height, screen.height)};
  if (offset.x || offset.y) map.MoveCameraByOffset(offset, 0.2);
}

bool TileRing_IsOpen() { return bool(state.m_menu); }
void TileRing_ShowResource(const protocol::ResTileDetail& resource) {
  if (state.m_menu && state.m_target.tile == WildMap_GetTarget().tile)
    TileFacts_ShowResource(state.m_menu, state.m_target, resource);
}

void worldmap_CloseCurActivePanel() {
  zgame::CZGUtils::GetCurrentControlPanel().removeFromParent();
  zgame::CZGUtils::SetCurrentControlPanel({});
  // The label must be shown before the state is cleared, because the state holds the only note of
  // which label was hidden.
  state.m_label.setVisible(true);
  state = {};
}

MODULE(Maps, TileRing) { state = {}; }
