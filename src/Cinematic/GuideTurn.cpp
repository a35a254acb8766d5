/*
 * Shares the screen between guides, of which one at a time has the running script while the others
 * wait in a queue with their place in the script. Cinematic_Guide_Start() suspends the current
 * guide and begins a new one. Cinematic_Guide_TakeTurns() then watches the script in every frame,
 * takes the lead away from a guide that shows nothing for too long, and lets waiting guides
 * continue. Whether a guide leads is kept in Gamelogic_SetRunningGuide(), separately from whether
 * its script runs. A guide ends by finishing, by being stopped or by being given up, and each way
 * cleans up the screen.
 */
#include "Cinematic/GuideTurn.h"

#include <algorithm>
#include <deque>
#include <utility>

#include "Cinematic/Armies.h"
#include "Cinematic/BattleGuide.h"
#include "Cinematic/Display.h"
#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Cinematic/GuideScripts.h"
#include "Cinematic/Lock.h"
#include "Cinematic/SpecialFunctions.h"
#include "Cinematic/TextBox.h"
#include "Cinematic/Trailer.h"
#include "Enum/GameState.h"
#include "Enum/Loading.h"
#include "Enum/MenuBar.h"
#include "UISystem/UIManager.h"
#include "core/AccountData.h"
#include "core/Analytics.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "gamestate/Gamelogic.h"
#include "gamestate/Load.h"
#include "generalbattle/ChapterPage.h"
#include "host/GameLogic.h"
#include "outside/MainMenuBar.h"

namespace {
constexpr int kTaskBarGuide = 33;
constexpr int kGuideArmies[] = {3001, 4001};
// How long a leading guide may show nothing, because a page opens, the camera moves or the server responds.
constexpr int64_t kMaxIdleMilliseconds = 4'000;

struct WaitingGuide {
  int guide;
  ScriptPlace place;
};
struct State {
  int m_currRunGuideID = 0;            // stays the same after the guide has ended
  std::deque<WaitingGuide> m_waiting;  // the first one continues next
  // Compared only by address, to notice that the script has moved on.
  const Command* m_step = nullptr;
  int m_gameState = 0;
  int64_t m_lastProgress = 0;  // device time
} state;

int CurrentState() { return GetGameLogicManager().GetCurrentStateType(); }
int64_t Now() { return GetGameLogicManager().GetTimeInMilliseconds(); }

bool IsGuideForbidden() {
  constexpr int kForbidden[] = {enGameState_BeginMap, enGameState_MapTrailer, enGameState_GeneralBattle,
                                enGameState_TaskBoss, enGameState_SLGBattle,  enGameState_Recorder};
  constexpr int kAllowedLoads[] = {LOADING_MAIN_CITY, LOADING_WORLDMAP_DATA};
  // Loading the city or the world map is allowed, so a guide can continue across these changes of
  // scene. Other loads count as forbidden.
  const bool isForbiddenLoad =
      CurrentState() == enGameState_Loading && !std::ranges::count(kAllowedLoads, g_currentLoadingType);
  return isForbiddenLoad || std::ranges::count(kForbidden, CurrentState());
}

// Returns whether the player is reading a text or sees what to do.
bool IsPlayersTurn() { return Cinematic_Guide_IsSpeaking() || Cinematic_Guide_AsksForTouch() || BattleGuide_AsksForOrder(); }

void ReleaseScreen() {
  cinematic::SetCurrentArmyTeamID{}.Run();  // the camera stops following a team
  Cinematic_Guide_StopSpeaking();
  Cinematic_Guide_FreeScreen();
}

void SaveAsFinished(int guide) {
  // Guides in Cinematic_Guide_GetUnFinishGuides() still await confirmation, so they aren't
  // reported again in every frame. StopLeading() repeats the report.
  if (guide && !AccountData_IsGuideFinished(guide) && !Cinematic_Guide_GetUnFinishGuides().contains(guide))
    Cinematic_FinishGuide(guide);
}

// The guide can continue later at the same step.
void SuspendGuide() {
  // Without a script there is nothing to continue, and the queue stays as it is. The ID must still
  // be that of the suspended guide here.
  if (const ScriptPlace place = Cinematic_TakeScript(); place.script)
    state.m_waiting.push_back({state.m_currRunGuideID, place});
  ReleaseScreen();
}
void ResumeNextGuide() {
  if (state.m_waiting.empty() || IsGuideForbidden()) return;
  const WaitingGuide next = std::move(state.m_waiting.front());
  state.m_waiting.pop_front();
  state.m_currRunGuideID = next.guide;
  Cinematic_GoOnAt(next.place);
  Cinematic_Reconsider();  // the player may have done these steps in the meantime
  state.m_step = Cinematic_GetCommand();
  // Zero makes the guide look idle for long, so it doesn't lead just because it was resumed. It
  // gets the lead once it shows something or reaches a new step.
  state.m_lastProgress = 0;
}

void SwitchToNextGuide() {
  if (state.m_waiting.empty() || IsGuideForbidden()) return;
  // The current guide goes to the end of the queue. If A runs while B and C wait, B continues and
  // the queue becomes C, A.
  if (IsCinematicRuning()) state.m_waiting.push_back({state.m_currRunGuideID, Cinematic_TakeScript()});
  ResumeNextGuide();
}

void StopLeading() {
  // Must come first, because Gamelogic_InitGuide() does nothing while a guide leads.
  Gamelogic_SetRunningGuide(false);
  ReleaseScreen();
  cinematic::ShowMenuPanels(true);
  BattleGuide_GoOn();
  const int guide = state.m_currRunGuideID;
  if (Cinematic_Guide_GetUnFinishGuides().contains(guide)) Cinematic_FinishGuide(guide);  // the response may be lost
  // New guides take precedence over waiting ones. If neither exists, the script of this guide just
  // keeps running without the lead.
  if (!Gamelogic_InitGuide()) SwitchToNextGuide();
}
}  // namespace

// ---- The current guide

void Cinematic_Guide_SetCurrRunGuideID(int guideID) {
  UI_ClosePageLayerByName("UI/BindMail_Notify");
  state.m_currRunGuideID = guideID;
  Cinematic_Guide_ClearTouchCloseFocusPage();
  Gamelogic_MainCityNoTouchTime(0);
  Util_MissionOnBegin((Trailer_IsInUse() ? "newbieSLG_" : "newbie") + std::to_string(guideID));
}
int Cinematic_Guide_GetCurrRunGuideID() { return state.m_currRunGuideID; }
// Scripts of scenes aren't guides, so they give 0 like no script at all.
int Cinematic_Guide_GetRunningScript() { return IsCinematicRuning() && !Cinematic_IsInScene() ? state.m_currRunGuideID : 0; }
bool Cinematic_Guide_IsGuideRunning(int guideID) { return Gamelogic_IsGuideRunning() && guideID == state.m_currRunGuideID; }

bool Cinematic_Guide_IsUnderWay(int guideID) {
  // The ID outlives its guide, so it counts only while there is a script. Suspended guides are
  // found in the queue.
  return (Cinematic_HasScript() && !Cinematic_IsInScene() && guideID == state.m_currRunGuideID) ||
         std::ranges::count(state.m_waiting, guideID, &WaitingGuide::guide);
}
bool Cinematic_Guide_IsDue(int guideID) {
  return !AccountData_IsGuideFinished(guideID) && !Cinematic_Guide_GetUnFinishGuides().contains(guideID) &&
         !Cinematic_Guide_IsUnderWay(guideID);
}

bool Cinematic_Guide_Start(int guideID, bool inBattle) {
  const auto script = g_Guide_Func_ID_tableScriptFuncID->find(guideID);
  // All refusals come before the first change, so a result of false leaves the current guide
  // untouched.
  if (script == g_Guide_Func_ID_tableScriptFuncID->end() || !Cinematic_Guide_IsDue(guideID)) return false;
  if (Cinematic_IsInScene() || (!inBattle && IsGuideForbidden())) return false;
  // Must run before the new ID is set, otherwise the old script would be queued under the ID of
  // the new guide.
  SuspendGuide();
  Cinematic_Guide_SetCurrRunGuideID(guideID);
  for (const char* page : {"UI/diamond_returngif", "UI/diamond_shop_new", "UI/Olympus_Announce"})
    UI_ClosePageLayerByName(page);
  Guide_SpecialProcessFunc_CloseNewTaskDetailPageFocusParticle();
  Cinematic_SetNextScript(script->second);
  Gamelogic_SetRunningGuide(true);
  // Gives the new guide the full four seconds to show something before it loses the lead.
  state.m_lastProgress = Now();
  return true;
}

void Cinematic_Guide_TakeTurns() {
  if (!IsCinematicRuning()) {
    // Cleans up after the script without touching the queue, so that a waiting guide can continue
    // right away.
    if (Gamelogic_IsGuideRunning()) Cinematic_Guide_End();  // something else has stopped the script
    return ResumeNextGuide();
  }
  const int guide = state.m_currRunGuideID;
  const bool isSeen = IsPlayersTurn();
  // From now on the guide isn't due any more, even if the player leaves before its end.
  if (isSeen) SaveAsFinished(guide);
  const Command* const step = Cinematic_GetCommand();
  const bool hasNewStep = std::exchange(state.m_step, step) != step;
  // A change of scene counts as progress only for a guide that leads. A waiting one doesn't get
  // the lead by it.
  const bool hasNewState = std::exchange(state.m_gameState, CurrentState()) != CurrentState() && Gamelogic_IsGuideRunning();
  if (isSeen || hasNewStep || hasNewState) state.m_lastProgress = Now();
  // With the last progress at 10,000 ms, the guide leads up to 13,999 ms and loses the lead at
  // 14,000 ms.
  if (Now() - state.m_lastProgress < kMaxIdleMilliseconds) return Gamelogic_SetRunningGuide(true);
  if (Gamelogic_IsGuideRunning()) return StopLeading();
  // From here on the guide only waits. Its steps are checked again, and the next guide in the
  // queue gets its turn. Storing the step keeps this check from counting as progress.
  Cinematic_Reconsider();
  state.m_step = Cinematic_GetCommand();
  SwitchToNextGuide();
}

// ---- The end of a guide

namespace {
void RemoveWarningAndArmies() {
  cinematic::ShowRedWarning{false}.Run();
  for (const int army : kGuideArmies) cinematic::RemoveArmy{army}.Run();
}
}  // namespace

void Cinematic_Guide_End() {
  ReleaseScreen();
  Cinematic_Guide_ClearTouchCloseFocusPage();
  Cinematic_Stop();
  Gamelogic_SetRunningGuide(false);
  generalbattle_setDungeonFocusParticleType(true);
  RemoveWarningAndArmies();
}

// The menu of a new player is hidden until guide 33 shows it. If no other guide starts, it must be shown here.
bool Cinematic_Guide_Finish() {
  ReleaseScreen();
  SaveAsFinished(state.m_currRunGuideID);  // for a guide that has shown nothing
  // The script stays in place until the confirmation has arrived, so this has to be called again.
  if (Cinematic_Guide_GetUnFinishGuides().contains(state.m_currRunGuideID)) return false;
  // The script must be gone and the lead given up before Gamelogic_InitGuide() runs. Otherwise the
  // finished guide would be queued again, or no successor could start.
  Cinematic_Stop();
  Gamelogic_SetRunningGuide(false);
  if (!Gamelogic_InitGuide() || AccountData_IsGuideFinished(kTaskBarGuide)) cinematic::ShowMenuPanels(true);
  return true;
}

void Cinematic_Guide_GiveUp() {
  Cinematic_FinishGuide(state.m_currRunGuideID);
  // The menu bar stays hidden in scenes where guides are forbidden, such as battles.
  if (!IsGuideForbidden()) MainMenu_ShowMainMenuBar();
  cinematic::ShowMenuPanels(true);
  Cinematic_Guide_End();
}

void Cinematic_Guide_MakeWay() {
  // A guide that the player is following keeps its script and the lead. Only its warning and
  // armies are removed.
  if (!Cinematic_Guide_IsFollowed()) {
    SuspendGuide();
    return Gamelogic_SetRunningGuide(false);
  }
  RemoveWarningAndArmies();
  MainMenuBar_SetRecommandTaskIgnoreRunningGuide(true);
}

MODULE(Features, GuideTurn) { state = {}; }
