#include "Cinematic/GuideFlow.h"

#include "Cinematic/Armies.h"
#include "Cinematic/BattleGuide.h"
#include "Cinematic/Display.h"
#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideCommands.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/Lock.h"
#include "Cinematic/SpecialFunctions.h"
#include "Cinematic/Waits.h"
#include "Enum/AccountKey.h"
#include "Enum/City.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "Enum/MainCity.h"
#include "Enum/MenuBar.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/City.h"
#include "core/Flags.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "gamestate/Load.h"
#include "generalbattle/Chapter.h"
#include "generalbattle/ChapterPage.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "outside/MainMenuBar.h"

using namespace cinematic;

namespace {
enum { kChapterTaskGuide = 8, kUpgradeEquipGuide = 10, kTaskBarGuide = 33, kTrainGuide = 40, kStoryTaskGuide = 41 };
constexpr int kGuideArmies[] = {3001, 4001};
constexpr char kSpeech[] = "UI/ui_guide_TipBox";
constexpr int64_t kLongest = 10'000;  // milliseconds in which the player has nothing to do

struct State {
  const Command* m_step = nullptr;
  int64_t m_quietSince = 0;  // device time
} state;

int Scene() { return GetGameLogicManager().GetCurrentStateType(); }
bool InCity() { return Scene() == enGameState_MainCity; }

void ShowMenu() {
  using namespace MenuBar;
  SetMainMenuFrameBarShow{{kResources, kLeft, kRight, kWorld}, true}.Run();
  if (InCity()) SetMainMenuFrameBarShow{{kTaskBar}, true}.Run();
}

void Free() {
  const Command* const step = Cinematic_GetCommand();
  const auto* read = step ? step->as<WaitingForPageClose>() : nullptr;
  if (read && read->page == kSpeech) UI_ClosePageLayerByName(kSpeech);  // others speak in it too
  Cinematic_Guide_ForgetMove();
  Cinematic_Guide_FreeScreen();
  Cinematic_Guide_ClearTouchCloseFocusPage();
}

// He reads, or he knows what to touch.
bool IsPlayersTurn() {
  return UI_GetPageLayerByName(kSpeech).isVisible() || Cinematic_Guide_AsksForTouch() || BattleGuide_AsksForOrder();
}

// The player does what the guide asks him for, and that leads him on.
bool IsAskedFor() {
  const Command* command = Cinematic_GetCommand();
  const auto* touch = command ? command->as<WaitingCtrlTouchEnd>() : nullptr;
  return touch && touch->Run();
}

bool IsBusy() {
  constexpr int kBusy[] = {enGameState_BeginMap, enGameState_MapTrailer, enGameState_GeneralBattle,
                           enGameState_TaskBoss, enGameState_SLGBattle,  enGameState_Recorder};
  return std::ranges::find(kBusy, Scene()) != std::end(kBusy);
}
bool MayStart(bool inBattle) { return Cinematic_IsInScene() ? false : inBattle || !IsBusy(); }
}  // namespace

bool Cinematic_Guide_IsDue(int guideID) {
  return !AccountData_IsGuideFinished(guideID) && !Cinematic_Guide_GetUnFinishGuides().contains(guideID);
}

bool Cinematic_Guide_Start(int guideID, const GuideStart& options) {
  const auto script = g_Guide_Func_ID_tableScriptFuncID->find(guideID);
  if (script == g_Guide_Func_ID_tableScriptFuncID->end() || !Cinematic_Guide_IsDue(guideID) || !MayStart(options.inBattle))
    return false;
  Free();
  Cinematic_Guide_SetCurrRunGuideID(guideID);
  for (const char* page : {"UI/diamond_returngif", "UI/diamond_shop_new", "UI/Olympus_Announce"})
    UI_ClosePageLayerByName(page);
  Guide_SpecialProcessFunc_CloseNewTaskDetailPageFocusParticle();
  Cinematic_SetNextScript(script->second);
  if (options.alone) Gamelogic_SetRunningGuide(true);
  return true;
}

void Cinematic_Guide_End() {
  Free();
  Cinematic_Stop();
  Gamelogic_SetRunningGuide(false);
  generalbattle_setDungeonFocusParticleType(true);
  ShowRedWarning{false}.Run();
  for (const int army : kGuideArmies) RemoveArmy{army}.Run();
}

void Cinematic_Guide_Watch() {
  if (!Cinematic_Guide_GetRunningScript()) return;
  const int64_t now = GetGameLogicManager().GetTimeInMilliseconds();
  const Command* const step = Cinematic_GetCommand();
  if (std::exchange(state.m_step, step) != step || IsPlayersTurn()) state.m_quietSince = now;
  if (now - state.m_quietSince < kLongest) return;
  state.m_quietSince = now;
  ShowMenu();
  BattleGuide_GoOn();
  const int guide = Cinematic_Guide_GetCurrRunGuideID();
  if (Cinematic_Guide_GetUnFinishGuides().contains(guide)) Cinematic_FinishGuide(guide);  // the answer was lost
}

void Cinematic_Guide_Abandon() {
  Cinematic_Guide_End();
  if (!Gamelogic_InitGuide()) ShowMenu();
}

void Cinematic_Guide_GiveUp() {
  FinishGuide{Cinematic_Guide_GetCurrRunGuideID()}.Run();
  if (!IsBusy()) MainMenu_ShowMainMenuBar();
  ShowMenu();
  StopGuide{}.Run();
}

void Cinematic_StopGuide() {
  if (!IsAskedFor()) return void(StopGuide{}.Run());
  Cinematic_Guide_End();
  MainMenuBar_SetRecommandTaskIgnoreRunningGuide(true);
}

namespace cinematic {

bool FinishGuide::Run() const {
  Cinematic_Guide_ResetWaitingEvent(Cinematic_WaitingEvent_GuideUpdateSucc);
  Cinematic_FinishGuide(guideID);
  return true;
}

// Until the last guide of a new player has shown it, his menu is hidden. Without another guide nothing would.
bool ClientFinishGuide::Run() const {
  Cinematic_Guide_FreeScreen();
  if (Cinematic_Guide_GetUnFinishGuides().contains(Cinematic_Guide_GetCurrRunGuideID())) return false;
  Gamelogic_SetRunningGuide(false);
  if (!Gamelogic_InitGuide() || AccountData_IsGuideFinished(kTaskBarGuide)) ShowMenu();
  if (AccountData_IsGuideFinished(kStoryTaskGuide)) MainMenuBar_RefreshRecommandTask();
  if (AccountData_IsGuideFinished(kUpgradeEquipGuide) && !Util_CheckHasUserMisc(USER_MISC_BIT_PROTECT_LIMIT)) {
    const int64_t flags = GetAccountData().GetInt64Param(Account::UserMisc);
    GetAccountData().SetInt64Param(Account::UserMisc, Util_AddFlag(flags, USER_MISC_BIT_PROTECT_LIMIT));
  }
  return true;
}

bool StopGuide::Run() const {
  Cinematic_Guide_End();
  FinishGuide{kTrainGuide}.Run();
  const Page bar = UI_GetPageLayerByName("UI/ui_mainmenubar");
  if (!UI_Find(bar, MenuBar::kResources).isShown()) return true;
  for (const int guide : {kStoryTaskGuide, kChapterTaskGuide}) FinishGuide{guide}.Run();
  return true;
}

bool RunSpecialFunc::Run() const {
  const auto found = g_Guide_SpecialProcessFunc_tableFuncID.find(id);
  if (found != g_Guide_SpecialProcessFunc_tableFuncID.end()) return found->second(parameters);
  zgame::Log("Run Cinematic_CMD_RunSpecialFunc failed !!!, func is nil ........." + std::to_string(id));
  return false;
}

bool ExeSingleFunc::Run() const {
  if (function) function();
  return true;
}

bool ReturnToCity::Run() const {
  UI_CloseAllPageLayerByZOrder();
  gamestate_Start_load_MainCity();
  return true;
}
bool ReturnToMap::Run() const {
  UI_CloseAllPageLayerByZOrder();
  gamestate_Start_load_WorldMap();
  return true;
}
bool WaitingForMCState::Run() const {
  if (InCity()) return true;
  Cinematic_Guide_ResetWaitingEvent(Cinematic_WaitingEvent_SwitchCityStateSucc);
  return false;
}
bool WaitingForWMState::Run() const {
  if (Scene() == enGameState_WildMap) return true;
  Cinematic_Guide_ResetWaitingEvent(Cinematic_WaitingEvent_SwitchMapStateSucc);
  return false;
}
bool WaitingForMCBuildingCreateOK::Run() const {
  if (GetActorManager().FindMainCityBuildingByType(buildingType) && GetBuildLevel(buildingType) > 0) return true;
  Cinematic_Guide_SwitchTouches(true);
  if (!GetAccountData().GetBuildingInfoByType(buildingType)) Cinematic_Guide_FindMenuAgain(buildingType);
  return false;
}

bool CheckLevelToBreakScript::Run() const {
  const zgame::CZGBaseData senate = GetAccountData().GetBuildingInfoByType(MainCity_Type_Senate);
  if (!senate) return false;
  if (senate.GetSubParam().GetInt("Level") > level) Cinematic_Guide_GiveUp();
  return true;
}
bool CheckMCBuildingNotExist::Run() const {
  if (GetAccountData().GetBuildingInfoByType(buildingType)) Cinematic_Guide_GiveUp();
  return true;
}
bool CheckDungeonFinishedToBreakScript::Run() const {
  if (!generalbattle_checkDungeonPassed(dungeonID)) return true;
  FinishGuide{Cinematic_Guide_GetCurrRunGuideID()}.Run();
  return StopGuide{}.Run();
}
bool CheckCurrentInGameState::Run() const {
  if (Scene() != gameState) Cinematic_Guide_GiveUp();
  return true;
}
bool CheckTask::Run() const {
  const zgame::CZGBaseData task = GetAccountData().GetQuestListInfo().GetQuestByID(id);
  if (!task || task.GetSubParam().GetInt("Status") != status) Cinematic_Stop();
  return true;
}
bool CheckJoinedAlliance::Run() const {
  if (GetAccountData().GetPlayerAllianceID() <= 0) Cinematic_Stop();
  return true;
}

bool RecommandTaskIgnoreRunningGuide::Run() const {
  MainMenuBar_SetRecommandTaskIgnoreRunningGuide(true);
  return true;
}

}  // namespace cinematic

MODULE(Features, GuideFlow) {
  state = {};
  SCRIPT_COMMAND(FinishGuide);
  SCRIPT_COMMAND(ClientFinishGuide);
  SCRIPT_COMMAND(StopGuide);
  SCRIPT_COMMAND(RunSpecialFunc);
  SCRIPT_COMMAND(ExeSingleFunc);
  SCRIPT_COMMAND(ReturnToCity);
  SCRIPT_COMMAND(ReturnToMap);
  SCRIPT_COMMAND(WaitingForMCState);
  SCRIPT_COMMAND(WaitingForWMState);
  SCRIPT_COMMAND(WaitingForMCBuildingCreateOK);
  SCRIPT_COMMAND(CheckLevelToBreakScript);
  SCRIPT_COMMAND(CheckMCBuildingNotExist);
  SCRIPT_COMMAND(CheckDungeonFinishedToBreakScript);
  SCRIPT_COMMAND(CheckCurrentInGameState);
  SCRIPT_COMMAND(CheckTask);
  SCRIPT_COMMAND(CheckJoinedAlliance);
  SCRIPT_COMMAND(RecommandTaskIgnoreRunningGuide);
}
