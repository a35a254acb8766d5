/*
 * Carries out the script commands that finish guides, change the scene and check conditions. Run
 * does its work at once and never blocks: the wait commands return false as long as their
 * condition doesn't hold. A check that fails ends the guide or the script by a call, and still
 * returns true. FinishGuide is the shared way to report a guide to the server, and StopGuide and
 * CheckDungeonFinishedToBreakScript build on it.
 */
#include "Cinematic/GuideFlow.h"

#include "Cinematic/Guide.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/GuideTurn.h"
#include "Cinematic/SpecialFunctions.h"
#include "Enum/AccountKey.h"
#include "Enum/City.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "Enum/MainCity.h"
#include "Enum/MenuBar.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Flags.h"
#include "core/Host.h"
#include "core/Module.h"
#include "gamestate/Load.h"
#include "generalbattle/Chapter.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "outside/MainMenuBar.h"

using namespace cinematic;

namespace {
enum { kChapterTaskGuide = 8, kUpgradeEquipGuide = 10, kTrainGuide = 40, kStoryTaskGuide = 41 };

int CurrentState() { return GetGameLogicManager().GetCurrentStateType(); }
}  // namespace

namespace cinematic {

bool FinishGuide::Run() const {
  // The reset comes before the request, so that it can't wipe out the answer to it.
  Cinematic_Guide_ResetWaitingEvent(Cinematic_WaitingEvent_GuideUpdateSucc);
  Cinematic_FinishGuide(guideID);
  return true;
}

bool ClientFinishGuide::Run() const {
  // Nothing below may run before the guide is finished, because both steps look at the finished
  // guides.
  if (!Cinematic_Guide_Finish()) return false;
  if (AccountData_IsGuideFinished(kStoryTaskGuide)) MainMenuBar_RefreshRecommandTask();
  if (AccountData_IsGuideFinished(kUpgradeEquipGuide) && !Util_CheckHasUserMisc(USER_MISC_BIT_PROTECT_LIMIT)) {
    // Reads the whole number first, so that the new flag is added to those already in it.
    const int64_t flags = GetAccountData().GetInt64Param(Account::UserMisc);
    GetAccountData().SetInt64Param(Account::UserMisc, Util_AddFlag(flags, USER_MISC_BIT_PROTECT_LIMIT));
  }
  return true;
}

// Each FinishGuide replaces the unconfirmed guide ID. So 8 remains at the end if the resources are
// shown, and 40 if they aren't.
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
  // The result of the function becomes the result of the command, so a function can also make the
  // script wait.
  if (found != g_Guide_SpecialProcessFunc_tableFuncID.end()) return found->second(parameters);
  zgame::Log("Unknown special function of a guide: " + std::to_string(id));
  return false;
}

bool ExeSingleFunc::Run() const {
  // An empty function counts as done.
  if (function) function();
  return true;
}

// Returns true before the city has loaded. A script that needs the city has to wait with
// WaitingForMCState.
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
  // Looks at the state first, because a player who is already in the city needs no event.
  if (CurrentState() == enGameState_MainCity) return true;
  Cinematic_Guide_ResetWaitingEvent(Cinematic_WaitingEvent_SwitchCityStateSucc);
  return false;
}
bool WaitingForWMState::Run() const {
  if (CurrentState() == enGameState_WildMap) return true;
  Cinematic_Guide_ResetWaitingEvent(Cinematic_WaitingEvent_SwitchMapStateSucc);
  return false;
}

// With `level` 5, a senate of level 5 lets the guide go on, and one of level 6 ends it. Without
// data for the senate, nothing is decided and the result is false.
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
  // Reads the ID of the running guide before StopGuide ends that guide.
  FinishGuide{Cinematic_Guide_GetCurrRunGuideID()}.Run();
  return StopGuide{}.Run();
}
bool CheckCurrentInGameState::Run() const {
  if (CurrentState() != gameState) Cinematic_Guide_GiveUp();
  return true;
}
bool CheckTask::Run() const {
  const zgame::CZGBaseData task = GetAccountData().GetQuestListInfo().GetQuestByID(id);
  // A task that the player doesn't have counts as one with the wrong status.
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

// Has every command struct of GuideFlow.h. Keep the two in step.
MODULE(Features, GuideFlow) {
  SCRIPT_COMMAND(FinishGuide);
  SCRIPT_COMMAND(ClientFinishGuide);
  SCRIPT_COMMAND(StopGuide);
  SCRIPT_COMMAND(RunSpecialFunc);
  SCRIPT_COMMAND(ExeSingleFunc);
  SCRIPT_COMMAND(ReturnToCity);
  SCRIPT_COMMAND(ReturnToMap);
  SCRIPT_COMMAND(WaitingForMCState);
  SCRIPT_COMMAND(WaitingForWMState);
  SCRIPT_COMMAND(CheckLevelToBreakScript);
  SCRIPT_COMMAND(CheckMCBuildingNotExist);
  SCRIPT_COMMAND(CheckDungeonFinishedToBreakScript);
  SCRIPT_COMMAND(CheckCurrentInGameState);
  SCRIPT_COMMAND(CheckTask);
  SCRIPT_COMMAND(CheckJoinedAlliance);
  SCRIPT_COMMAND(RecommandTaskIgnoreRunningGuide);
}
