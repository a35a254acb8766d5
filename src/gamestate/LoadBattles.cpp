/*
 * Runs the loads that lead into a battle or into the map trailer. The loading state calls one of
 * the update functions per frame, and g_loadStep, shared with the other loads, selects the case
 * that runs. The four battle loads all go through LoadBattle and differ only in the game state
 * they request at the end. The trailer load is also timed by m_guideAction: it plays the animation
 * in parts and holds g_loadStep back until a part has ended.
 */
#include "Cinematic/Trailer.h"
#include "Enum/GameState.h"
#include "Enum/Loading.h"
#include "Enum/Zorder.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Scene.h"
#include "gamestate/Load.h"
#include "gamestate/LoadSteps.h"
#include "gamestate/SceneResources.h"
#include "host/Caches.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/OldSprite.h"
#include "host/ZGUtils.h"
#include "outside/Loading.h"
#include "outside/MainMenuBar.h"

namespace {
// Frames of the animation on the loading page, if there is one. At the first, the page covers the old scene; at the second,
// the trailer's resources start to load.
constexpr int kCovered = 40, kCleared = 170;

// Closes the pages of both the city and the world map, so the caller needn't know which of them
// the battle starts from.
void ClosePreviousScene() {
  UI_ClosePageLayerByName("UI/ui_maincity_real");
  UI_ClosePageLayerByName("UI/ui_wildmap");
  UI_CloseAllPageLayerByZOrder(enZorderUI);
  ClearActorManagerResource();
  ClearAllParticles();
  zgame::COldSpriteManager::GetInstance().removeUnusedOldSprite();
  zgame::CTexturePoolManager::GetInstance().clearPoolByType(enPoolCategoryTexture, enTexturePoolInSLGGame);
}

// Loads a battle. All types of battle have the same map, but different game states.
void LoadBattle(int battleState) {
  // One case runs per frame: the old pages and actors go first, then the old map, and only then
  // are the battle's images loaded and its map created.
  switch (g_loadStep) {
    case LOADING_GENERALBATTLE_STEP_CLOSE_PAGE: ClosePreviousScene(); break;
    case LOADING_GENERALBATTLE_STEP_CLEAR_RESOURCE:
      GetGameLogicManager().DeleteLevelMap();
      zgame::CZGUtils::purgeCachedData();
      break;
    case LOADING_GENERALBATTLE_STEP_LOAD_RESOURCE: LoadGeneralBattlePlistResource(); break;
    case LOADING_GENERALBATTLE_STEP_CREATE_BATTLELEVEL:
      GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_GeneralFight);
      MainMenu_HideMainMenuBar();
      break;
    case LOADING_GENERALBATTLE_STEP_ENTER_NEXTSTATE:
      GetGameLogicManager().SetNextState(battleState);
      // The mist must not open earlier: during a long frame it could end in the loading state, and the battle wouldn't
      // start.
      Loading_MistOpen(5.3, 1.0);
      break;
    // Leaves g_loadStep as it is, so further frames in the loading state do nothing until the
    // requested state takes over.
    case LOADING_GENERALBATTLE_STEP_END: return;
  }
  ++g_loadStep;
}

// The trailer is played on a map of the wild type, so it loads the images of the wild in addition
// to its own.
void LoadTrailerResource() {
  LoadDefaultResourceInGame();
  LoadWildBSpriteResource();
  LoadFightPlistResource();
  LoadWildPlistResource();
  LoadMapTrailerPlistResource();
}
}  // namespace

void gamestate_Load_GeneralBattle_Update() { LoadBattle(enGameState_GeneralBattle); }
void gamestate_Load_RecordPlay_Update() { LoadBattle(enGameState_Recorder); }
void gamestate_Load_TaskBoss_Update() { LoadBattle(enGameState_TaskBoss); }
void gamestate_Load_SLGBattle_Update() { LoadBattle(enGameState_SLGBattle); }

void gamestate_Load_MapTrailer_Update() {
  switch (g_loadStep) {
    case LOADING_MAPTRAILER_STEP_START:
      // Holds the load while the opening part of the animation plays, then pauses it at frame 40.
      // Without an animation the step passes at once.
      if (!GuideActionHasReached(kCovered)) return;
      break;
    case LOADING_MAPTRAILER_STEP_CLOSE_PAGE:
      Loading_InitMistParticle();
      GetMapManager().InitMapZoomVal(0.89, 0.6, 1.22);
      break;
    case LOADING_MAPTRAILER_STEP_CLEAR_RESOURCE:
      loadState_ClearLoadingRes();
      ClearBeginMapBSpriteResource();
      ClearBeginMapPlistResource();
      zgame::CZGUtils::purgeCachedData();
      // Plays only frames 40 to 170. The next waiting step pauses the animation there, so the
      // heavy loading happens on a still picture.
      m_guideAction.gotoFrameAndPlay(kCovered, kCleared, false);
      break;
    case LOADING_MAPTRAILER_STEP_WAITING_ACTION_FINISH:
      if (!GuideActionHasReached(kCleared)) return;
      break;
    case LOADING_MAPTRAILER_STEP_LOAD_RESOURCE: LoadTrailerResource(); break;
    case LOADING_MAPTRAILER_STEP_CREATE_TRAILERLELEVEL:
      GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
      // Plays the rest from frame 170 once. There is no later part to pause for, so the next step
      // only waits until nothing is playing.
      m_guideAction.gotoFrameAndPlay(kCleared, false);
      break;
    case LOADING_MAPTRAILER_STEP_WAITING_ACTION_FINISH_1:
      if (m_guideAction.isPlaying()) return;
      break;
    case LOADING_MAPTRAILER_STEP_INITSCENELEVEL: Script_Trailer_InitSceneData(); break;
    case LOADING_MAPTRAILER_STEP_ENTER_NEXTSTATE:
      // The next state is requested before the mist opens, for the reason given in LoadBattle.
      GetGameLogicManager().SetNextState(enGameState_MapTrailer);
      GetGameLogicManager().SetEnterWildMapFocusTilePos(TRAILER_START_CAMERA_POS_X, TRAILER_START_CAMERA_POS_Y);
      Loading_MistOpen(5.3, 0.9);
      break;
    case LOADING_MAPTRAILER_STEP_END: return;
  }
  ++g_loadStep;
}
