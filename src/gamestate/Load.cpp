#include "gamestate/Load.h"

#include <iterator>

#include "Cinematic/Guide.h"
#include "Enum/GameState.h"
#include "Enum/Guide.h"
#include "Enum/Loading.h"
#include "Enum/MainCity.h"
#include "UISystem/UIManager.h"
#include "core/Analytics.h"
#include "core/Frame.h"
#include "core/Host.h"
#include "core/Input.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "gamestate/LoadSteps.h"
#include "gamestate/SceneResources.h"
#include "generalbattle/BattleState.h"
#include "host/Caches.h"
#include "host/GameLogic.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "login/FirstWave.h"
#include "outside/Loading.h"

namespace {
struct Load {
  void (*step)();
  bool hasPage = true;  // refreshes the progress bar of the loading page, if that is open
};
// The index is the type of the load (LOADING_...).
constexpr Load kLoads[] = {
    {gamestate_Load_Base_Update},       {gamestate_Load_WorldMap_Update, false}, {gamestate_Load_MainCity_Update},
    {gamestate_Load_LogOut_Update},     {gamestate_Load_BeginMap_Update},        {gamestate_Load_GeneralBattle_Update},
    {gamestate_Load_MapTrailer_Update}, {gamestate_Load_RecordPlay_Update},      {gamestate_Load_TaskBoss_Update},
    {gamestate_Load_SLGBattle_Update},
};

bool loadRequested = false;  // the game hasn't entered the loading state for the requested load yet
Kept<int> g_loadingFinishOper(LOADING_FINISH_DO_NOTHING);

// Requests a load. Returns false during a logout, which a late request of the old session must not replace.
bool RequestLoad(int type) {
  if (g_currentLoadingType == LOADING_LOGOUT && type != LOADING_LOGOUT) return false;
  g_currentLoadingType = type;
  loadRequested = true;
  zgame::Screen_SetTouchEnabled(true);  // a city load that this one replaces may have disabled touches
  zgame::CZGUtils::SetSubLoadState(type);
  GetGameLogicManager().SetNextState(enGameState_Loading);
  return true;
}

void RequestLoadWithPage(int type, int lastStep) {
  if (RequestLoad(type)) Loading_OpenLoadingPage(lastStep);
}

void StartNewPlayersCity() {
  ClearBeginMapLoadResource();
  Gamelogic_InitGuide();
  Util_MissionOnCompleted("FirstLoadToCity");
  m_isNewBie = false;
}

// Resets all modules after a logout. The old session may have left the screen locked.
void EndSession() {
  zgame::Screen_SetTouchEnabled(true);
  Util_SetTouchEnable();
  Util_SetMultiTouchEnable();
  reload_script_files();
}
}  // namespace

int g_currentLoadingType = LOADING_BASE_DATA;
int g_loadStep = 0;
bool g_isGuideLoading = false;
zgame::ActionTimeline m_guideAction;
int g_enterMainCityFocusBuildingType = 0;
bool g_bNeedLoadNewDayNightResWild = false;
Kept<bool> g_isNeedReloadRes(false);

// ---- Starting a load

void gamestate_Start_load_Base() { RequestLoadWithPage(LOADING_BASE_DATA, LOADING_BASE_STEP_END); }
void gamestate_Start_logout() { RequestLoadWithPage(LOADING_LOGOUT, LOADING_LOGOUT_STEP_END); }
void gamestate_Start_load_beginMap() { RequestLoadWithPage(LOADING_BEGIN_MAP, LOADING_BEGINMAP_STEP_END); }
void gamestate_Start_load_MapTrailer() { RequestLoadWithPage(LOADING_MAPTRAILER, LOADING_MAPTRAILER_STEP_END); }

void gamestate_Start_load_GeneralBattle() { RequestLoad(LOADING_GENERAL_BATTLE); }
void gamestate_Start_load_RecordPlay() { RequestLoad(LOADING_RECORD); }
void gamestate_Start_load_TaskBoss() { RequestLoad(LOADING_TASKBOSS); }
void gamestate_Start_load_SLGBattle() { RequestLoad(LOADING_SLGBATTLE); }

void gamestate_Start_load_WorldMap() {
  if (!RequestLoad(LOADING_WORLDMAP_DATA)) return;
  Loading_MistContinue();
  GetGameLogicManager().GetCurGameMapLevel().ClearNoScaleNodes();
}

void gamestate_Start_load_MainCity(int origin) {
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity || !RequestLoad(LOADING_MAIN_CITY)) return;
  WaitingConnnect_Start(30, {.hidden = true, .lock = kCityLoadLock});
  zgame::Screen_SetTouchEnabled(false);
  switch (origin) {
    case enLoadMainCity_FromLogin: Loading_OpenLoadingPage(LOADING_MAINCITY_STEP_END); break;
    case enLoadMainCity_FromGuide:
      m_guideAction = Loading_OpenGuideLoadingPage(LOADING_MAINCITY_STEP_END);
      m_guideAction.gotoFrameAndPlay(0, kGuideLoadCovered, false);
      g_isGuideLoading = true;
      break;
    default: Loading_MistContinue();
  }
  gamestate_generalbattlestate_setCurrentBattleDungeonId(0);
  gamestate_generalbattlestate_setIslientFightBattle(false);
}

// ---- The loading state

void gamestate_Load_Enter() {
  WaitingConnnect_Clear();
  Util_SetTouchEnable();  // a guide of the previous scene may have locked the screen, and doesn't continue in the next scene
  loadRequested = false;
  g_loadStep = 0;
}

void gamestate_Load_Update() {
  // Once another load is requested, g_currentLoadingType belongs to it, but g_loadStep still to the old one: run no step.
  if (loadRequested || g_currentLoadingType < 0 || g_currentLoadingType >= static_cast<int>(std::size(kLoads))) return;
  const Load& load = kLoads[g_currentLoadingType];
  load.step();
  if (load.hasPage) Loading_Refresh(g_loadStep);
}

void gamestate_Load_Leave() {
  const int left = g_currentLoadingType;
  // Keep the loading page if the next load has already opened it. The login also uses the page of the base load.
  if (loadRequested || left == LOADING_BASE_DATA) return;
  UI_ClosePageLayerByName("UI/ui_Loading");
  UI_ClosePageLayerByName("UI/Beginmap_loading");
  g_isGuideLoading = false;
  m_guideAction = {};
  if (left == LOADING_MAIN_CITY) Cinematic_Guide_FinishWaitingEvent(Cinematic_WaitingEvent_SwitchCityStateSucc);
  if (left == LOADING_MAIN_CITY && m_isNewBie) StartNewPlayersCity();
  loadState_ClearLoadingRes();
  zgame::CZGUtils::purgeCachedData();
  if (left == LOADING_LOGOUT) EndSession();
}

void loadState_ClearLoadingRes() { zgame::RemoveSpriteFrames("packedgfx/ui_Loading.plist"); }

void gamestate_Load_SetLoadingFinishOper(int operation) { g_loadingFinishOper = operation; }
int gamestate_Load_GetLoadingFinishOper() { return g_loadingFinishOper; }

bool GuideActionHasReached(int frame) {
  if (m_guideAction.isPlaying()) return false;
  m_guideAction.gotoFrameAndPause(frame);
  return true;
}

MODULE(States, Load) {
  Frame_InStates({enGameState_Loading}, FramePlace::State, gamestate_Load_Update);
  g_currentLoadingType = LOADING_BASE_DATA;
  g_loadStep = 0;
  loadRequested = false;
  g_isGuideLoading = false;
  m_guideAction = {};
  g_enterMainCityFocusBuildingType = 0;
  g_bNeedLoadNewDayNightResWild = false;
}
