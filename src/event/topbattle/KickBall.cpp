/*
 * Runs the page from which a player sends soldiers to kick a ball on the world map, and the search
 * button for balls in the main menu bar. The player first picks one of eight directions, then one
 * of five kicks, and then sends the march. Each change of the choice goes through Choose, which
 * stores it and refreshes the controls, hints and line that read it from the shared state. The
 * line lies on the map and not on the page, so it is removed separately, when the page closes, at
 * logout and when the module starts again.
 */
#include "event/topbattle/KickBall.h"

#include <optional>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/March.h"
#include "Enum/MenuBar.h"
#include "Enum/Monster.h"
#include "Enum/Page.h"
#include "ProgManager/MarchRequest.h"
#include "SceneMap/map/MapCamera.h"
#include "SceneMap/map/RebelSearch.h"
#include "SceneMap/tile/TilePages.h"
#include "UISystem/Description.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MapLookups.h"
#include "UISystem/NodeActions.h"
#include "UISystem/ScreenEdge.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/Frame.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Numbered.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "event/Event.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/MarchLine.h"
#include "host/Screen.h"
#include "outside/MainMenuBar.h"
#include "outside/SendPage.h"
#include "outside/Soldier.h"
#include "protobuf/map2.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/temple3.pb.h"

using zgame::Tile;

namespace {
constexpr char kPage[] = "UI/TopBattle_Event_KickBall";
constexpr int kKicks = 5, kDirections = 8;
// The tile steps of directions 1 to 8. Neighbours in the list are neighbours in angle, and
// opposite directions are 4 apart. The numbers also name the arrows on the page and are sent with
// the march, so the order must not change.
constexpr Numbered<Tile, kDirections> kSteps{{{-1, 0}, {-1, -1}, {0, -1}, {1, -1}, {1, 0}, {1, 1}, {0, 1}, {-1, 1}}};

struct State {
  Page m_page;
  Tile m_ball;
  int m_direction = 0, m_kick = 0;  // from 1; 0: not chosen yet
  // Created at the first use and then reused until TopBattle_Event_KickBall_PerClear drops it.
  zgame::CMarchLine m_line;         // from the ball to where it will land
  double m_passed = 0;              // ms since the last update of the landing mark
  // In ms of server time; the search button is disabled until then.
  int64_t m_searchEnd = 0;
} state;

zgame::CGameMapLevel Map() { return GetGameLogicManager().GetCurGameMapLevel(); }
bool IsOnMap() { return GetGameLogicManager().GetCurrentStateType() == enGameState_WildMap; }
bool SeesBattle() { return GetAccountData().GetCurrentViewServerID() == Util_GetTopBattleServerID(); }
Point OnMap(Tile tile) { return zgame::GetMapPosByTilePos(tile.x, tile.y); }
// Depends on the position and zoom of the map, so the result is outdated as soon as the map moves.
Point OnScreen(Tile tile) { return Map().GetRootNode().convertToWorldSpace(OnMap(tile)); }
// Looks at the tile where the page was opened. Once the ball has been kicked away, that tile no
// longer has the football state.
bool IsBallThere() {
  const auto there = GetActorManager().FindWildMapBuildingByTilePos(state.m_ball.x, state.m_ball.y);
  return there.GetTile()->rebel().stat() == FOOTBALL_REBEL;
}

// ---- The soldiers that kick

// A kick: `need` soldiers of one level move the ball by `jump` tiles. Soldiers are taken by type, in a fixed order, until
// there are enough.
struct Kick {
  int64_t need = 0, have = 0;
  int jump = 0;  // in tiles; 0: this kick doesn't exist
  google::protobuf::RepeatedPtrField<protocol::ProArmyInfo> troops{};
  std::vector<int> types{};
};
// Reads the kick's two numbers from the game constants: the soldiers needed and the tiles moved.
// If the entry is missing or too short, jump stays 0, and callers must test that before they use
// the rest.
Kick KickOf(int place) {
  constexpr int kTypes = 4;
  Kick kick;
  const std::vector<std::string> entry = At(GetEntries(GetConstText("FootBallParam")), place);
  if (place > kKicks || entry.size() < 2) return kick;
  kick.need = ToInteger(entry[0]);
  kick.jump = ToInt(entry[1]);
  int64_t missing = kick.need;
  // Each kick uses the soldiers of its own level, four types per level. Kick 3 takes the army
  // types 10, 11, 12 and then 9.
  for (const int type : {2, 3, 4, 1}) {
    const int army = (place - 1) * kTypes + type;
    const int64_t count = GetAccountData().GetTroopInfo().GetCityTroopByType(army).GetSubParam().GetInt64("ArmyCount");
    // If 1000 soldiers are needed and the first two types have 600 and 700, the march takes 600
    // and 400, and nothing is missing for the others.
    const int64_t sent = std::min(count, missing);
    // Counts all soldiers of the level, even those that aren't sent, so that callers can compare
    // have with need.
    kick.have += count;
    if (sent <= 0) continue;
    missing -= sent;
    protocol::ProArmyInfo& troop = *kick.troops.Add();
    troop.set_armytype(army);
    troop.set_armycount(static_cast<int>(sent));
    kick.types.push_back(army);
  }
  return kick;
}

// Empty while the direction or the kick is missing. From (100, 200), a jump of 3 in direction 4
// lands on (103, 197): a diagonal kick moves the full jump on both axes.
std::optional<Tile> Landing() {
  const int jump = KickOf(state.m_kick).jump;
  const Tile step = kSteps[state.m_direction];
  if (!jump || !state.m_direction) return {};
  return Tile{state.m_ball.x + jump * step.x, state.m_ball.y + jump * step.y};
}

// The state must be set before the calls below, because they read it and get no choice as an
// argument. A kick of 0 hides the landing mark and the line and lets the player touch the ball's
// surroundings again.
void Choose(int direction, int kick) {
  state.m_direction = direction;
  state.m_kick = kick;
  Show(state.m_page, "Landing", kick != 0);
  TopBattle_Event_KickBall_RefreshBottom();
  TopBattle_Event_KickBall_RefreshTips();
  TopBattle_Event_KickBall_ShowTouchLayout(!kick);
  TopBattle_Event_KickBall_ShowIndicatorLine(kick != 0);
}

// Needs a direction first. A second touch on the chosen kick takes it back and moves the camera to
// the ball again.
void ChooseKick(int place) {
  const Kick kick = KickOf(place);
  if (!state.m_direction || !kick.jump) return;
  if (kick.have < kick.need) return Tip("LC_ALERT_troop_cnt_error");
  // Must be read before Choose, which overwrites m_kick.
  const bool again = state.m_kick == place;
  Choose(state.m_direction, again ? 0 : place);
  if (again) TopBattle_Event_KickBall_RelocationFootBall();
}

// A new direction drops the kick, so the player has to choose it again before sending.
void ChooseDirection(int direction) {
  Choose(direction, 0);
  TopBattle_Event_KickBall_PlayArrowAction(direction);
}

// Checks the number of soldiers again, because some may have left the city in the meantime.
void Send() {
  const Kick kick = KickOf(state.m_kick);
  if (!kick.jump) return;
  if (kick.have < kick.need) return Tip("LC_ALERT_troop_cnt_error");
  // The request names the ball's tile, the soldiers and the direction, but not the landing tile.
  protocol::MarchReqInfo request = MarchRequest_To(state.m_ball.x, state.m_ball.y, OCCUPY_SOCCER);
  *request.mutable_troops() = kick.troops;
  request.set_param(state.m_direction);
  request.set_needcheckshield(true);
  Soldier_SendNew_SetCurrentSoldierSendMarchReqInfo(request);
  Packet_Full(MARCH_REQ, request);
  // Closing the page also runs CleanUpMap, which removes the line.
  UI_ClosePageLayerByName(kPage);
}

// ---- The page

void ShowKicks(const Page& page) {
  for (int place = 1; place <= kKicks; ++place) {
    const Node row = UI_GetNode(page, "Kick" + std::to_string(place));
    const Kick kick = KickOf(place);
    // A kick that doesn't exist leaves its row as the layout has it, without a touch listener.
    if (!kick.jump) continue;
    Write(row, "Need", Short(kick.need));
    UI_GetText(row, "Need").setTextColor(kick.have < kick.need ? Color{0xff, 0x61, 0x61} : Color{255, 255, 255});
    Write(row, "Time",
          GetFormatTimeString(
              Soldier_SendNew_CalculateTopBattleFootBallMarchTime(kick.types, state.m_ball.x, state.m_ball.y)));
    Write(row, "Jump", std::to_string(kick.jump));
    row.addTouchEventListener([place] { ChooseKick(place); });
  }
}

// Adds marks at the edges of the screen, which point to the temples outside it.
void ShowTemples(const Page& page) {
  // The camera must already be at the ball, because the marks are placed by screen positions.
  // TopBattle_Event_KickBall_OpenPage therefore moves the camera first.
  const Node marks = UI_GetNode(page, "Temples");
  const Size screen = zgame::Screen_GetVisibleSize();
  marks.removeAllChildren();
  for (const protocol::SimpleTempleTile& temple : GetMapManager().GetMapTemples()->templelist()) {
    const Tile tile = zgame::UnpackTile(temple.misc());
    const auto edge = WayOutOf({0, 0}, {screen.width, screen.height}, OnScreen(state.m_ball), OnScreen(tile));
    // No crossing with the edge means that the temple is on the screen and needs no mark.
    if (!edge) continue;
    const Layout mark = UI_GetCloneLayout(UI_GetNode(page, "Temple"));
    const Size size = mark.getContentSize();
    const Point way = OnMap(tile) - OnMap(state.m_ball);
    // Keeps the mark inside the screen at the right and upper edges: on a screen 1280 wide, a mark
    // 100 wide starts at 1180 at most.
    mark.setPosition(std::min(edge->x, screen.width - size.width), std::min(edge->y, screen.height - size.height));
    Say(mark, "Name", GetMapManager().GetMapTempleNumericInfoByPos(tile.x, tile.y).GetNameStr());
    Write(mark, "Distance",
          std::to_string(GetIntPartOfNumber(std::hypot(tile.x - state.m_ball.x, tile.y - state.m_ball.y))) +
              GetGameTextChar("LC_COMMON_kilometre"));
    // With x as the first argument, the angle counts from the y axis: a temple straight up gives 0
    // degrees, one to the right gives 90.
    UI_GetNode(mark, "Pointer").setRotation(RadiansToDegrees(std::atan2(way.x, way.y)));
    marks.addChild(mark);
  }
}

void CleanUpMap(Tile ball) {
  // Comes before the check of the game state, so the line also goes when the player has left the
  // map.
  TopBattle_Event_KickBall_ShowIndicatorLine(false);
  if (!IsOnMap()) return;
  if (!IsBallThere()) Tip("LC_HINT_Ball_Gone");  // another player has kicked the ball away, which closed the page
  worldmpa_SetToCamera(ball.x, ball.y);
  Map().PlayMapClickFocusAnim(ball.x, ball.y, false);
}

// ---- The button in the main menu bar

bool ShowSearch() {
  const Node button = UI_Find(UI_GetPageLayerByName("UI/ui_mainmenubar"), MenuBar::kFindFootball);
  const int64_t left = state.m_searchEnd - GetCurrServerTime();
  button.setEnabled(left <= 0);
  for (const char* control : {"CooldownBack", "Cooldown"}) UI_Find(button, control).setVisible(left > 0);
  const TextBMFont time = UI_Find<TextBMFont>(button, "Cooldown");
  time.addTimerEndEventListener(TopBattle_Event_KickBall_RefreshMainmenubarSearchBtn);
  // The extra second lets the timer end after the cooldown is over: 4500 ms left give 5.5 seconds.
  // The listener then refreshes the button and finds no time left, so it is enabled.
  left > 0 ? time.startTimer(static_cast<double>(left + 1000) / 1000) : time.stopTimer();
  // The button belongs on the map, while the player looks at the battle's server and the event is
  // running.
  return IsOnMap() && SeesBattle() && Event_HasEventByType(SOLO_EVENT_PVP_SOCCER);
}
}  // namespace

void TopBattle_Event_KickBall_OpenPage(int x, int y) {
  if (!CommUIFunc_IsCurrentViewServerEqualLocation()) return Tip("LC_MAP_Forbid_Oper_ForKingdom_Tips");
  // Must also come before m_ball changes, because CleanUpMap asks IsBallThere, which reads the
  // stored tile.
  UI_ClosePageLayerByName(kPage);  // the page of another ball must remove its marks from the map
  const Page page = state.m_page = TilePage_Open(kPage);
  page.addSubFlag(EUIWidgetFlag_NeedHideMainMenuBar);
  state.m_ball = {x, y};
  UI_SetCloseListener(page, [ball = state.m_ball] { CleanUpMap(ball); });
  for (int direction = 1; direction <= kDirections; ++direction)
    OnTouch(page, "Arrow" + std::to_string(direction), [direction] { ChooseDirection(direction); });
  UI_HelpOnTouch(page, "Info", "LC_EVENT_Troop_Title", "LC_EVENT_Troop_tips_1");
  Say(page, "Send", "LC_MAP_March_title");
  OnTouch(page, "Send", Send);
  OnTouch(page, "Centre", TopBattle_Event_KickBall_RelocationFootBall);
  ShowKicks(page);
  TopBattle_Event_KickBall_RelocationFootBall();
  ShowTemples(page);
  Map().PlayMapClickFocusAnim(x, y, true);
  // Clears the choice that the previous ball may have left in the state, and brings the controls
  // in line with it.
  Choose(0, 0);
  TopBattle_Event_KickBall_PlayArrowAction();
}

void TopBattle_Event_KickBall_RelocationFootBall() {
  if (!state.m_page || !IsBallThere()) return;
  const Size screen = zgame::Screen_GetVisibleSize();
  // The ball should appear at "Spot" and not in the middle of the screen. If the spot is 140 above
  // the middle, the camera aims 140 below the ball.
  const Point aside = UI_GetNode(state.m_page, "Spot").getWorldPosition() - Point{screen.width / 2, screen.height / 2};
  Map().MoveCamera(OnMap(state.m_ball) - aside, 1, 0);
}

void TopBattle_Event_KickBall_PlayArrowAction(int direction) {
  constexpr double kSeconds = 0.7, kPart = 0.1;  // the arrows move by this part of a tile
  for (int place = 1; state.m_page && place <= kDirections; ++place) {
    const Button arrow = UI_GetButton(state.m_page, "Arrow" + std::to_string(place));
    // Turns the tile step into a direction on the map, so each arrow moves the way the ball would
    // go.
    const Point way = OnMap(kSteps[place]);
    arrow.loadTextureNormal(place == direction ? "ui_button_direction_2.png" : "ui_button_direction_1.png");
    arrow.stopAllActions();
    // A stopped action can leave the arrow in the middle of its movement. Without this reset,
    // repeated calls would make it drift away from its place.
    arrow.setPosition(arrow.getLayoutPosition());
    // -1 moves all arrows, a number from 1 to 8 moves that one, and any other value leaves them at
    // rest.
    if (direction == -1 || place == direction)
      CommonUIAction_MoveRepeatSimple(kSeconds, way.x * kPart, way.y * kPart, arrow);
  }
}

void TopBattle_Event_KickBall_RefreshBottom() {
  if (!state.m_page) return;
  for (int place = 1; place <= kKicks; ++place)
    Show(UI_GetNode(state.m_page, "Kick" + std::to_string(place)), "Chosen", place == state.m_kick);
  // A kick can't be chosen without a direction, so checking the kick is enough.
  UI_GetButton(state.m_page, "Send").setEnabled(state.m_kick != 0);
  Show(state.m_page, "Centre", state.m_kick != 0);
}

void TopBattle_Event_KickBall_RefreshTips() {
  if (!state.m_page) return;
  const Node troops = UI_GetNode(state.m_page, "Troops");
  troops.setVisible(state.m_direction != 0);
  Show(state.m_page, "Hint", !state.m_kick);
  Say(state.m_page, "Hint", state.m_direction ? "LC_EVENT_FootBall_tips_2" : "LC_EVENT_FootBall_tips_1");
  if (!state.m_direction) return;
  // The panel with the soldiers covers the bottom of the screen, so marks below its upper edge are
  // raised: with a panel 180 high, a mark at 20 moves to 180. They stay there if the panel is
  // hidden later.
  for (const Node& mark : UI_GetNode(state.m_page, "Temples").getChildren())
    mark.setPositionY(std::max(mark.getPositionY(), troops.getContentSize().height));
}

void TopBattle_Event_KickBall_ShowTouchLayout(bool show) {
  if (!state.m_page) return;
  for (const char* control : {"Touch", "Ball"}) Show(state.m_page, control, show);
}

// Reads the landing tile from the state, so the choice must be stored first. The line is removed
// if the player looks at another server, and hidden if nothing is chosen or the ball would land at
// a negative coordinate.
void TopBattle_Event_KickBall_ShowIndicatorLine(bool show) {
  if (!SeesBattle()) return TopBattle_Event_KickBall_PerClear();
  const std::optional<Tile> landing = Landing();
  if (!show || !landing || landing->x < 0 || landing->y < 0) return state.m_line.setVisible(false);
  if (!state.m_line) state.m_line = zgame::CMarchLine::create();
  state.m_line.InitMarchLint(OnMap(state.m_ball), OnMap(*landing), {}, MARCH_SEA_PVP_POISON_LINE);
  state.m_line.setVisible(true);
  state.m_line.AddSelfInMap();
}

// Keeps the landing mark on its tile while the map moves.
void TopBattle_Event_KickBall_Update(double seconds) {
  constexpr double kInterval = 20;
  // Collects the time of short frames: at 16 ms per frame, the mark is updated in every second
  // frame.
  state.m_passed += seconds * 1000;
  if (state.m_passed < kInterval) return;
  state.m_passed = 0;
  if (!state.m_page || !state.m_kick) return;
  const Node mark = UI_GetNode(state.m_page, "Landing");
  // The mark belongs to the page, which doesn't zoom with the map, so it needs the map's zoom
  // here.
  mark.setScale(Map().GetZoom());
  mark.setPosition(OnScreen(Landing().value_or(state.m_ball)));
}

void TopBattle_Event_KickBall_PerClear() {
  // The line must leave the map before the handle is dropped, because nothing here could reach it
  // afterwards.
  state.m_line.removeFromParent();
  state.m_line = {};
}

int64_t TopBattle_Event_KickBall_GetSearchFootballCD() { return state.m_searchEnd; }
void TopBattle_Event_KickBall_SetSearchFootballCD(int64_t end) {
  // Refreshes the button only if the end has changed, so repeated messages with the same time
  // don't restart the timer.
  if (std::exchange(state.m_searchEnd, end) != end) TopBattle_Event_KickBall_RefreshMainmenubarSearchBtn();
}
void TopBattle_Event_KickBall_RefreshMainmenubarSearchBtn() { MenuButton_Show(MenuBar::kFindFootball, ShowSearch()); }

MODULE(Events, KickBall) {
  Frame_On(FramePlace::Football, 0, TopBattle_Event_KickBall_Update);
  // Must come before the state is reset, which would lose the handle to a line that is still on
  // the map.
  TopBattle_Event_KickBall_PerClear();
  state = {};
  MainMenuBar_OnTouch(MenuBar::kFindFootball, [] { MapSearch_FindRebel(FOOTBALL_REBEL); });
  MainMenuBar_ShowWhen(MenuBar::kFindFootball, ShowSearch);
  Logout_OnCleanUp(LogoutPlace::TopBattle_Event_KickBall, TopBattle_Event_KickBall_PerClear);
}
