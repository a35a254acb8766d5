#include "outside/Loading.h"

#include "Cinematic/Guide.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "Enum/Page.h"
#include "Enum/Zorder.h"
#include "Fight/Matches.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Number.h"
#include "core/Schedule.h"
#include "gamestate/MainCityState.h"
#include "gamestate/WorldMapState.h"
#include "generalbattle/Battle.h"
#include "generalbattle/Replay.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/Screen.h"

namespace {
constexpr char kPage[] = "UI/ui_Loading";
constexpr char kGuidePage[] = "UI/Beginmap_loading";

struct State {
  int m_lastStep = 1;
  Action m_pendingLoad;  // runs when the mist has closed
  int m_schedule = 0;    // ID of the schedule that waits until the mist has closed or opened
  int m_enterState = enGameState_NULL;
  Action m_enterAction;
} state;

// Opens a loading page, and cancels a load that still waits for the mist to close.
Page ShowPage(const char* name, int lastStep) {
  RemoveSchedule(state.m_schedule);
  state.m_pendingLoad = {};
  state.m_lastStep = lastStep;
  const Page page = UI_CreatePageLayerByFileName(name, EUIOpenAction_None, enZorderLoading);
  Loading_Refresh(0);
  return page;
}

void MistClosed() {
  state.m_schedule = 0;
  if (const Action load = std::exchange(state.m_pendingLoad, {})) load();
}

// Runs the functions that wait until the player sees the new scene.
void OnSceneVisible(int gameState) {
  switch (gameState) {
    case enGameState_MainCity: gamestate_maincitystate_MistOpenEndEnterFuncExecute(); return;
    case enGameState_WildMap: gamestate_worldmapstate_MistOpenEndEnterFuncExecute(); [[fallthrough]];
    case enGameState_MapTrailer: Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_SwitchMapStateSucc); return;
    case enGameState_GeneralBattle: return gamestate_startShowBattleMenuBarEnterEffect();
    case enGameState_Recorder: return gamestate_startShowRecordPlayMenuBarEnterEffect();
    case enGameState_SLGBattle: return wildPVPFight_StartFightWhenMiscOpened();
  }
}

void MistOpened() {
  state.m_schedule = 0;
  zgame::Screen_SetTouchEnabled(true);
  const int current = GetGameLogicManager().GetCurrentStateType();
  if (current == state.m_enterState) {
    state.m_enterState = enGameState_NULL;
    if (const Action entered = std::exchange(state.m_enterAction, {})) entered();
  }
  OnSceneVisible(current);
}
}  // namespace

void Loading_OpenLoadingPage(int lastStep) { ShowPage(kPage, lastStep); }

zgame::ActionTimeline Loading_OpenGuideLoadingPage(int lastStep) {
  return zgame::PlayTimeline(ShowPage(kGuidePage, lastStep), false);
}

void Loading_Refresh(int step) {
  for (const char* page : {kPage, kGuidePage})
    UI_Find<LoadingBar>(UI_GetPageLayerByName(page), "Bar").setPercent(Percent(step, state.m_lastStep));
}

void Loading_InitMistParticle() { zgame::Note(__func__); }

// A second load that starts while the mist is closing replaces the first: both at once would disturb each other.
void Loading_MistClose(Action load, double a, double) {
  state.m_pendingLoad = std::move(load);
  RemoveSchedule(state.m_schedule);
  state.m_schedule = AddSchedule(MistClosed, a, 0);
}

void Loading_MistContinue() { zgame::Note(__func__); }

void Loading_MistOpen(double, double b) {
  RemoveSchedule(state.m_schedule);
  state.m_schedule = AddSchedule(MistOpened, b, 0);
}

void Loading_SetEnterFunc(int enterState, Action entered) {
  state.m_enterState = enterState;
  state.m_enterAction = std::move(entered);
}

void Loading_PlayFirework() { zgame::Note(__func__); }

MODULE(Pages, Loading) {
  RemoveSchedule(state.m_schedule);
  state = {};
}
