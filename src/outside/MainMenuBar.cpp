/*
 * Keeps the menu bar in step with the game. Features register touch handlers and visibility tests
 * by button number, and red dots are remembered in `state`; opening the bar applies all of them to
 * the new page, then adjusts it to the city or the world map and fills in resources, task, marches
 * and chat. Afterwards, refresh functions repeat a single test or rewrite a single part, finding
 * the page by its name each time. A handler must be registered before the bar opens, since it is
 * attached to the page only then. The file also starts the switch between city and world map.
 */
#include "outside/MainMenuBar.h"

#include <algorithm>
#include <map>

#include "Cinematic/Focus.h"
#include "Cinematic/GuideTable.h"
#include "Enum/City.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/MenuBar.h"
#include "Enum/Page.h"
#include "Enum/Progress.h"
#include "Enum/Zorder.h"
#include "Olympus/Introduce.h"
#include "Olympus/OlympusMsg.h"
#include "SceneMap/map/MarchPage.h"
#include "UISystem/Changed.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/MapLookups.h"
#include "UISystem/Period.h"
#include "UISystem/SupportDesk.h"
#include "UISystem/UI.h"
#include "actor/ProgressBars.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "event/Event.h"
#include "event/gifts/Prizes.h"
#include "event/newcomer/GoldenAge.h"
#include "gamestate/CityTasks.h"
#include "gamestate/Load.h"
#include "gamestate/PlayerSwitches.h"
#include "gamestate/TaskJump.h"
#include "gamestate/ViewServer.h"
#include "gamestate/Ways.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/ProgManager.h"
#include "host/calls.h"
#include "outside/BuildingFunc.h"
#include "outside/ChatBar.h"
#include "outside/Loading.h"
#include "outside/Task.h"
#include "outside/Tower.h"
#include "shopbag/FirstPay.h"

using namespace MenuBar;
using zgame::Note;

std::vector<BuildingProgState> g_buildingProgStateList;

namespace {
constexpr char kPage[] = "UI/ui_mainmenubar";

// What MainMenuBar_PerClear resets. The red dots are kept here as well as on the page, so that
// they can be set before the bar exists and survive its reopening.
struct State {
  std::map<int, bool> m_redDots;
  bool m_ignoreRunningGuide = false;
} state;

// Handlers and tests are kept apart from `state`, so MainMenuBar_PerClear doesn't remove them.
// Each button has at most one of each; registering again replaces the earlier one.
Kept<std::map<int, Action>> touchHandlers;
Kept<std::map<int, std::function<bool()>>> visibilityTests;

// Looks the page up on every call, so no handle to an earlier bar is held after the bar is opened
// again.
Page Bar() { return UI_GetPageLayerByName(kPage); }

void Show(int control, bool show) { UI_Find(Bar(), control).setVisible(show); }

// The player can hide action points and spear points in the settings.
void ShowPoints() {
  CommUIFunc_GetMainMenuBarResNumUI(RES_ACTION).setVisible(Util_IsAPEnable());
  CommUIFunc_GetMainMenuBarResNumUI(RES_REBEL_POINT).setVisible(Util_IsSpearEnable());
}

// One button serves both directions: from the city it leads to the world map, from any other state
// towards the city.
void SwitchState() {
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity) MainMenuBar_SwitchToWMState();
  else MainMenuBar_SwitchToMCState();
}
}  // namespace

void MainMenuBar_OnTouch(int button, Action touched) { (*touchHandlers)[button] = std::move(touched); }

void MainMenuBar_ShowWhen(int button, std::function<bool()> test) { (*visibilityTests)[button] = std::move(test); }

// A button without a test is left as it is, neither shown nor hidden.
void MainMenuBar_Refresh(int button) {
  const auto test = visibilityTests->find(button);
  if (test != visibilityTests->end()) Show(button, test->second());
}

// Stores the dot first, so that MainMenuBar_OpenMainMenuBarForState can set it again on the next
// page.
void MainMenuBar_Mark(int button, bool red) {
  state.m_redDots[button] = red;
  MenuButton_Mark(button, red);
}

void MainMenuBar_OpenMainMenuBarForState(int gameState) {
  Page page = UI_CreatePageLayerByFileName(kPage, EUIOpenAction_None, enZorderMainMenuBar, true);
  page.setVisible(true);
  OnTouch(page, kSwitch, SwitchState);
  for (const auto& [button, touched] : *touchHandlers) OnTouch(page, button, touched);
  // The tests run before the lines that depend on the game state, so those have the last word. On
  // the world map, for example, kWorld is shown even if its test returned false.
  for (const auto& [button, test] : *visibilityTests) Show(button, test());
  // Loops over a copy, because MainMenuBar_Mark writes to the same map.
  for (const auto& [button, red] : std::map(state.m_redDots)) MainMenuBar_Mark(button, red);
  Show(page, kWild, gameState == enGameState_WildMap);
  // Shows the button back to the city, even if a guide has hidden it.
  if (gameState == enGameState_WildMap) Show(page, kWorld, true);
  Show(page, kTaskBar, gameState == enGameState_MainCity);
  if (gameState != enGameState_WildMap)
    // These are only for the world map.
    for (int control : {kTempleList, kLivable, kLivableMark}) Show(page, control, false);
  // These functions look up the bar by name and write to its controls, so they can run only after
  // the page has been created.
  MainMenuBar_RefreshResource();
  MainMenuBar_RefreshRecommandTask();
  MainMenu_RefreshMarchProgressBar();
  MainMenuBar_RefreshChat();
  // MainMenuBar_RefreshResource has already called ShowPoints once; this repeats it whenever the
  // buildings change.
  Buildings_Changed.on(page, ShowPoints);
}

void MainMenu_ShowMainMenuBar() { Bar().setVisible(true); }
void MainMenu_HideMainMenuBar() { Bar().setVisible(false); }

// If the map shows another kingdom, requests the kingdom of the player's city. The response then opens the city.
void MainMenuBar_SwitchToMCState() {
  if (!CommUIFunc_IsCurrentViewServerEqualLocation()) return Call_SwitchServerByID(GetAccountData().GetLocationServerID());
  // The city is loaded in the callback of the mist, not directly. This line is reached only if the
  // map shows the player's own kingdom.
  Loading_MistClose([] { gamestate_Start_load_MainCity(0); }, 0.89, 1.22);
}
void MainMenuBar_SwitchToWMState() {
  // On the world map there is nothing to switch, so neither the mist nor a new load starts.
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_WildMap) return;
  Loading_MistClose([] { gamestate_Start_load_WorldMap(); }, 0.60, 0.45);
}

int MainMenuBar_GetRecommandTaskID() { return Task_List_GetCurrRecommendTaskID(); }

void MainMenuBar_FocusRecommandTask() {
  Note(__func__);
  // The player is being guided.
  if (Gamelogic_IsGuideRunning() || UI_GetPageLayerByName("UI/ui_guide_Focus").isVisible()) return;
  for (const int above : {enZorderUI, enZorderMsgBox})
    if (UI_HasPageVisiableByZOrder(above)) return;  // a page or dialog is open
  const Node task = UI_Find(Bar(), kTask);
  // The button is hidden while no task is recommended, and then there is nothing to focus on.
  if (task.isShown()) Cinematic_Guide_FocusControl(task, {.closeWhenTouched = true});
}
void MainMenuBar_RefreshRecommandTask() {
  // With task 0 the button is hidden and its text is not rewritten; the old text can't be seen
  // then. The user data is set in either case, so it never keeps the ID of an earlier task.
  const int task = MainMenuBar_GetRecommandTaskID();
  Show(kTask, task != 0);
  UI_Find(Bar(), kTask).setIntUserData(task);
  if (task) Write(Bar(), kTaskText, CityTask_GetText(task));
  MainMeuBar_ShowTaskRedBar(Util_IsTaskRedBarEnable());
  Note(__func__);
}
// The red bar needs both: the caller's permission and a recommended task that the guide counts as
// red. The task is asked for anew on each call, so call this again when the task changes.
void MainMeuBar_ShowTaskRedBar(bool show) { Show(kTaskRed, show && Guide_IsRedTask(MainMenuBar_GetRecommandTaskID())); }

bool MainMenuBar_GetRecommandTaskIgnoreRunningGuide() { return state.m_ignoreRunningGuide; }
void MainMenuBar_SetRecommandTaskIgnoreRunningGuide(bool ignore) { state.m_ignoreRunningGuide = ignore; }

// Returns which of six basic buildings has the lowest level. If several have it, the senate comes first.
int MainMenuBar_findLowestPriority() {
  int lowest = MainCity_Type_Senate;
  for (const int type :
       {MainCity_Type_Granary, MainCity_Type_Barracks, MainCity_Type_Library, MainCity_Type_Hospital, MainCity_Type_Walls}) {
    // Buildings that fail the check are skipped. The comparison is strict, so among equals the
    // earlier one stays: with senate 5, granary 4 and barracks 4 the result is the granary. The
    // senate is the starting value and is returned if nothing is lower.
    if (CheckMainCityBuildOK(type) && GetBuildLevel(type) < GetBuildLevel(lowest)) lowest = type;
  }
  return lowest;
}

zgame::Point MainMenuBar_GetBagPos() { return UI_Find(Bar(), kBag).getWorldPosition(); }
bool MainMenuBar_IsGoldenAgeBtnGuideVisible() { return UI_Find(Bar(), kGoldenAge).isShown(); }
void MainMenuBar_ExpandBtnsPanelForGuide() { Show(kButtons, true); }

void MainMenuBar_ClearBuidingProgStateList() { g_buildingProgStateList.clear(); }

// Types other than daily quests have one icon, at index 0. The map is const, so look types up with
// find or at; a type may have no entry.
const std::map<int, std::vector<std::string>> g_MainMenuBar_tableProgIcon = {
    {enProgType_Build, {"ui_icon_prog_build.png"}},
    {enProgType_Research, {"ui_icon_prog_research.png"}},
    {enProgType_Troops, {"ui_icon_prog_train.png"}},
    {enProgType_Treat, {"ui_icon_prog_treat.png"}},
    {enProgType_Wall, {"ui_icon_prog_wall.png"}},
    {enProgType_Shelter, {"ui_icon_prog_shelter.png"}},
    {enProgType_DiamondCave, {"ui_icon_prog_diamond.png"}},
    {enProgType_GodBloodEquip, {"ui_icon_prog_blood.png"}},
    {enProgType_Chest, {"ui_icon_prog_chest.png"}},
    {enProgType_OnLine, {"ui_icon_prog_online.png"}},
    {enProgType_Equip, {"ui_icon_prog_forge.png"}},
    {enProgType_Constellation, {"ui_icon_prog_star.png"}},
    {enProgType_TitanRepair, {"ui_icon_prog_titan.png"}},
    {enProgType_DailyQuest,
     {"ui_icon_prog_quest_1.png", "ui_icon_prog_quest_2.png", "ui_icon_prog_quest_3.png", "ui_icon_prog_quest_4.png",
      "ui_icon_prog_quest_5.png"}},
};

void MainMenuBar_RefreshResource() {
  for (int type : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN, RES_DIAMOND, RES_POWER, RES_ACTION, RES_REBEL_POINT}) {
    const int64_t amount = CommUIFunc_GetResNumByResType(type);  // the full number, as after the counting animation
    CommUIFunc_GetMainMenuBarResNumUI(type).setString(Whole(amount));
  }
  // Applies the settings again, so this refresh also hides or shows the two kinds of points after
  // the player has changed them.
  ShowPoints();
}

void MainMenuBar_SetHomePosX(int, int) { Note(__func__); }

void MainMenu_RefreshBuildProgressBar(int buildingType) {
  MainMenuBar_RefreshRecommandTask();  // the finished building may complete the task
  MainCityBuilding_RefreshProgress(buildingType);
  BuildingFuncMenu_RefreshCurrSelBuildingFuncMenu();
}

// Lists the player's marches with their progress. A march that arrives is removed from the list.
void MainMenu_RefreshMarchProgressBar() {
  ListView marches = UI_Find<ListView>(Bar(), kMarches);
  marches.removeAllItems();
  if (!marches) return;
  for (int i = 0; i < GetProgManager().GetProgDataCount(enProgType_March); ++i) {
    const zgame::CZGBaseData record = GetProgManager().GetProgDataByTypeIndex(enProgType_March, i);
    const zgame::ZGProperty march = record.GetSubParam();
    const int64_t start = march.GetInt64("ProgStart"), end = march.GetInt64("ProgEnd");
    // A march that ends exactly now counts as arrived. The refresh at the end of a period depends
    // on this: it builds the list anew, and the finished march no longer gets a row.
    if (end <= GetCurrServerTime()) continue;
    if (!CheckProgCanShow(record)) {  // Marches.cpp refreshes the list when the march can be shown
      // Such a march gets no row yet; its ID is noted so that it can be added later.
      ProgManager_AddUnshowMarch(march.GetInt("ProgID"));
      continue;
    }
    const Layout row = UI_AddRow(marches, UI_GetNode(Bar(), kMarch));
    // Passes this function as the action for the end of the period, so one arrival rebuilds the
    // whole list rather than removing a single row.
    UI_ShowPeriod(row, start, end, "", MainMenu_RefreshMarchProgressBar);
    const std::string target = march.GetString("DstName");
    // A march without a target name shows the text for its kind of march instead.
    Write(row, kMarchTarget, target.empty() ? GetGameTextChar(GameLevel_GetMarchKind(march.GetInt("MarchType"))) : target);
  }
}
void MainMenu_RefreshMarchListButton() { Note(__func__); }
void MainMenu_RefreshAllianceHelpButton() { MainMenuBar_Refresh(kSupportAllies); }
void MainMenu_RefreshOlympusWarButton() { MainMenuBar_Refresh(kRoyalWar); }
void MainMenuBar_RefreshBuildingProgList() { Note(__func__); }
void MainMenuBar_RefreshActionPointLastUpdateTime() { Note(__func__); }
void MainMenuBar_RefreshWarSpearLastUpdateTime() { Note(__func__); }
void MainMenuBar_UpdateActionPointWarSpearStatus() { Note(__func__); }
void MainMenuBar_PlayPowerUpPartical() { Note(__func__); }
void MainMenuBar_RefreshRedPoint() { MainMenuBar_Mark(kSettings, Util_HelpshiftNewMessage()); }
void MainMenuBar_RefreshHeroBtnRedPoint(bool show) { MainMenuBar_Mark(kHeroes, show); }
void MainMenuBar_RefreshTitanBtnState() { MainMenuBar_Refresh(kTitans); }
// Visibility and red dot are separate: the test decides about the button, Prize_HasPrize about the
// dot. The prizes are always asked for with the city state, even on the world map.
void MainMenuBar_RefreshAwardCenter() {
  MainMenuBar_Refresh(kAwardCentre);
  MainMenuBar_Mark(kAwardCentre, Prize_HasPrize(enGameState_MainCity));
}
void MainMenuBar_RefreshInGameHelper() { MainMenuBar_Refresh(kAdvice); }
void MainMenuBar_RefreshEventResPoint() { MainMenuBar_Mark(kEvents, Event_HasUnreadEvent()); }
void MainMenuBar_RefreshFirstPay() { MainMenuBar_Refresh(kFirstPay); }
void MainMenuBar_RefreshGoldenAgeBtn() { MainMenuBar_Refresh(kGoldenAge); }
void MainMenuBar_RefreshGoldenAgeBtnAndRedPoint() {
  MainMenuBar_Refresh(kGoldenAge);
  // The dot needs a running event as well as something finished. Without the event, the second
  // function isn't called.
  MainMenuBar_Mark(kGoldenAge, Event_HasEventByType(SOLO_GOLDEN_AGE) && Event_GoldenAge_HasFinish());
}
void MainMenuBar_RefreshMonterPanle() { Note(__func__); }
void MainMenuBar_RefreshTowerWarningButton() {
  // Sets the visibility straight from the tower's state instead of running a registered test.
  Show(kAttackWarning, Tower_Enemy_IsAttacked());
  Note(__func__);
}
void MainMenuBar_RefreshGodPenaltySkill() {
  MainMenuBar_Refresh(kStrikes);
  Note(__func__);
}
void MainMenuBar_RefreshZVZButton() { MainMenuBar_Refresh(kServerWar); }
void MainMenuBar_RefreshSearchBtn() { Note(__func__); }
int g_SoccerXPos = -1, g_SoccerYPos = -1;
void MainMenuBar_RefreshSoccerBtn() { MainMenuBar_Refresh(kFindFootball); }
void MainMenuBar_RefreshTopWarRankButton() { MainMenuBar_Refresh(kTopWar); }
void MainMenuBar_RefreshSeaPVPShortCut() {
  MainMenuBar_Refresh(kSeaRound);
  Note(__func__);
}
void MainMenuBar_ResetSeaPVPShow() { Note(__func__); }

// Forgets the red dots, the guide flag and the build queues, but doesn't touch the page: dots
// already drawn stay there until they are marked again or the bar is reopened.
void MainMenuBar_PerClear() {
  state = {};
  g_buildingProgStateList.clear();
}

namespace {
bool AlliesNeedHelp() {
  // Compares only user IDs, so each request that isn't the player's own counts. With an empty
  // list, or only own requests, the button stays hidden.
  const auto isAlly = [](const zgame::AllianceHelpEntry& help) { return help.UserID != GetAccountData().GetPlayerUserID(); };
  return std::ranges::any_of(GetAccountData().GetAllianceHelps(), isAlly);
}
}  // namespace

MODULE(Pages, MainMenuBar) {
  // Handlers and tests that other modules have already registered survive this call, so their
  // order relative to this module doesn't matter. Red dots marked earlier are lost.
  MainMenuBar_PerClear();
  MainMenuBar_OnTouch(kTask, [] { CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_MAINMENU_UI); });
  MainMenuBar_OnTouch(kAttackWarning, [] { GoToBuild(MainCity_Type_Tower, kNoButton); });
  MainMenuBar_OnTouch(kFirstPay, FirstPay_OpenMainPage);
  MainMenuBar_ShowWhen(kFirstPay, FisrtPay_HasFirstPayReward);
  MainMenuBar_OnTouch(kRoyalWar, Olympus_UI_OpenCountDownPage);
  // The detail is asked for each time the test runs, so the button follows it only when the bar
  // opens or MainMenu_RefreshOlympusWarButton is called.
  MainMenuBar_ShowWhen(kRoyalWar, [] { return bool(Olympus_Msg_GetOlympusDetail()); });
  MainMenuBar_ShowWhen(kSupportAllies, AlliesNeedHelp);
}
