/*
 * Runs the loads of the base data, the world map, the city, the logout and the begin map, each as
 * a switch over g_loadStep that does one step per frame. A step that has to wait, for a page to
 * close, an animation part to end or a damaged file to be retried, returns before the increment at
 * the end of its function. The scene loads release the old scene, then load images, then create
 * the new map and finally request the next game state. The city load has two paths: with a guide's
 * loading page it follows m_guideAction, otherwise it jumps over the waiting steps.
 */
#include <utility>

#include "Cinematic/CityLife.h"
#include "Cinematic/Focus.h"
#include "Cinematic/GuideTable.h"
#include "Cinematic/Script.h"
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Loading.h"
#include "Enum/MainCity.h"
#include "Enum/Tile.h"
#include "Enum/Zorder.h"
#include "SceneMap/city/MainCity.h"
#include "SceneMap/map/GameLevel.h"
#include "SceneMap/tile/TileRing.h"
#include "UISystem/BuildingLook.h"
#include "UISystem/Icon.h"
#include "UISystem/UIManager.h"
#include "core/ChatIcons.h"
#include "core/Host.h"
#include "core/Input.h"
#include "core/LogoutCleanup.h"
#include "core/Packet.h"
#include "core/Scene.h"
#include "core/Session.h"
#include "core/Text.h"
#include "core/Waiting.h"
#include "gamestate/DataFiles.h"
#include "gamestate/Load.h"
#include "gamestate/LoadSteps.h"
#include "gamestate/MainCityState.h"
#include "gamestate/Reconnect.h"
#include "gamestate/SceneResources.h"
#include "generalbattle/Chapter.h"
#include "hero/HeroPieces.h"
#include "host/AccountData.h"
#include "host/DataManager.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/Network.h"
#include "host/OverallMap.h"
#include "host/Particle.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "outside/Chat.h"
#include "outside/Loading.h"
#include "outside/Mail.h"
#include "outside/Material.h"
#include "outside/Touch.h"
#include "outside/UserOption.h"
#include "store/DiamondShop.h"

using zgame::CZGUtils::purgeCachedData;

namespace {
constexpr char kCityPage[] = "UI/ui_maincity_real", kWorldMapPage[] = "UI/ui_wildmap",
               kBattlePage[] = "UI/ui_generalFighting_real";
constexpr int kSpeedUpItems = 15;  // the function type of speed-up items

// Polled by the steps that wait for closed pages, since a page may still be found in the frames
// after the request to close it.
bool IsGone(const char* page) { return !UI_GetPageLayerByName(page, false); }

// ---- The game's files

bool waitingForRetry = false;  // the dialog about a damaged file is open

// Returns whether the files are intact. If not, names the first damaged file in a dialog and pauses the load until a retry.
bool CheckOrPause(const std::vector<std::string>& problems) {
  if (problems.empty()) return true;
  // Set before the dialog opens, so that the step that called this returns early in the following
  // frames instead of reading the files and opening the dialog again.
  waitingForRetry = true;
  // The retry only clears the flag. The unchanged g_loadStep then makes the load read the files
  // again in its next frame.
  ExplainBrokenFile(problems, [] { waitingForRetry = false; });
  return false;
}

// Unless a reload was requested, the texts aren't read and the step succeeds at once.
bool LoadTexts() { return !g_isNeedReloadRes || CheckOrPause(LoadText(userOption_Language_GetLanguage())); }

// The calls after the check prepare data for the guide, mail, heroes and items. They run only once
// the data files are intact, so a damaged file stops the load before them, and a retry starts
// again with the files.
bool LoadTables() {
  if (!CheckOrPause(LoadDataFiles())) return false;
  Guide_Filter_FilterGuide();
  Mail_Main_List_InitLimitData();
  Hero_InitHeroPieces();
  ItemCompose_InitData();
  return true;
}

// Leaves the messages with the contents of the map to the host, which draws them.
void LeaveMapToHost() {
  for (const int message :
       {COMPRESSED_NTF, SIMPLE_MAP_INFO, SIMPLE_GRID_VIEW_NTF, GRID_INFO_NTF, TILE_UPDATE_NTF, GUEST_GRID_INFO_NTF})
    zgame::CZGUtils::SetSecialProcessPacketValue(message, true);
}

void LoadOtherData() {
  if (g_isNeedReloadRes) GetParticleManager().LoadParticleRes();
  GetMapManager().InitMCBuildingPostionInfo();
  Util_InitItemIconWidget();
  CheckNightResourceAllOK();
}

// ---- The world map

void LeaveCityForWorldMap() {
  // The world map can follow the city or a battle, so both pages are closed here. A later step
  // waits until both are gone before it deletes the old map.
  UI_ClosePageLayerByName(kCityPage);
  UI_ClosePageLayerByName(kBattlePage);
  UI_CloseAllPageLayerByZOrder(enZorderUI);
  ClearActorManagerResource();
  ClearBeginMapBSpriteResource();
  ClearBeginMapPlistResource();
  ClearSomeResNotUseInWildMap();
  ClearAllParticles();
  purgeCachedData();
}

void ChooseWorldMap() {
  // The server ID of the top battle and of the sea battle is 0 if the server hasn't sent one. It is also set while the
  // player's city is elsewhere.
  const auto isInView = [](int server) { return server && server == GetAccountData().GetCurrentViewServerID(); };
  // The test for 0 comes first in isInView: a server ID of 0 gives false even if the viewed server
  // is 0 too. With a battle server of 12, a viewed server of 12 gives true and a viewed server of
  // 7 gives false.
  const bool topBattle = isInView(Util_GetTopBattleServerID());
  zgame::CMapManager& map = GetMapManager();
  map.SetCurrentInTopBattleWild(topBattle);
  map.SetCurrentInSeaBattle(isInView(Util_GetSeaBattleServerID()));
  map.SetCurrentInDragonBattle(isInView(Util_GetDragonBattleServerID()));
  // Set on each load of the world map, because the time depends on whether this map is the top
  // battle.
  zgame::CZGUtils::GetOverallMapView().SetTimeForRequestMapData(topBattle ? REFRESH_OVERALL_VIEW_LAND_DATA_TIME_IN_TOPBATTLE
                                                                          : REFRESH_OVERALL_VIEW_LAND_DATA_TIME);
}

void SwitchToWorldMap() {
  // The state change is requested before the mist opens, so that the mist can't end while the game
  // is still in the loading state.
  GetGameLogicManager().SetNextState(enGameState_WildMap);
  GameLevel_SetWildLevelCameraFollowArmyID(0);
  Loading_MistOpen(5.3, 0.9);
}

// ---- The city

bool g_bNeedLoadNewDayNightRes = false;

void LeaveForCity() {
  Packet_Cmd(GOBACK_CITY_REQ);
  worldmap_CloseCurActivePanel();
  zgame::CZGUtils::StopAllSound();
}

// The city can follow several kinds of scene, so this releases the images of all of them,
// whichever was loaded. The caches are purged last, after the other calls have given up their
// resources.
void ClearPreviousScene() {
  ClearWildArmatureResource();
  ClearWildBSpriteResource();
  ClearFightPlistResource();
  ClearBeginMapBSpriteResource();
  ClearBeginMapPlistResource();
  ClearWildPlistResource();
  ClearGeneralBattlePlistResource();
  ClearAllParticles();
  purgeCachedData();
}

void open_all_persistent_ui() {
  // The chat page outlives the city, which can be loaded many times in a session. The check keeps
  // a later load from preparing a second one.
  if (!UI_HasPageLayer("UI/Chat_Main")) Chat_Main_PreInit();
}

void load_custom_icon() {
  const std::string icon = GetAccountData().GetStringParam(Account::Avatar);
  // Players without an avatar of their own have an empty string here, and no icon is requested for
  // them.
  if (!icon.empty()) Chat_Helper_GetIcon(GetAccountData().GetPlayerUserID(), icon);
}

void CreateCity() {
  // The zoom values are in place before the level is created. The loads of the world map and the
  // begin map keep the same order.
  GetMapManager().InitMapZoomVal(0.60, 0.45, 1.0);
  GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_City).SetCityBuildings();
  // gamestate_Start_load_MainCity has already started this lock, but gamestate_Load_Enter has
  // called WaitingConnnect_Clear since then, so it is started again.
  WaitingConnnect_Start(30, {.hidden = true, .lock = kCityLoadLock});
}

// Shows the city without a mist transition, so that the guide can continue at once.
void OpenCityToGuide() {
  // Gives back what the start of the city load took away: the spinner's lock ends and touches are
  // enabled again, since the guide needs the player's input from here on.
  WaitingConnnect_End(kCityLoadLock);
  zgame::Screen_SetTouchEnabled(true);
  Util_SetMultiTouchEnable();
  Util_SetTouchEnable();
  maincity_SetToCamera(MainCity_Type_Senate);
  gamestate_maincitystate_ComeToLife();
}

// Unlike OpenCityToGuide, this neither ends the spinner's lock nor enables touches, because the
// mist still covers the city.
void OpenCity() {
  // The exchange reads the building and resets it to 0, so the focus applies to one city load
  // only. With a stored 5, the handler shows building 5 and the next load shows none. The handler
  // keeps its own copy, as the global is already 0 when it runs.
  if (const int building = std::exchange(g_enterMainCityFocusBuildingType, 0))
    gamestate_maincitystate_SetEnterFunc([building] { Cinematic_FocusCityBuilding(building); });
  Loading_MistOpen(0.45, 0.60);
}

void SwitchToCity() {
  GetGameLogicManager().SetNextState(enGameState_MainCity);
  // g_isGuideLoading is still valid here, because gamestate_Load_Leave resets it only when the
  // loading state ends.
  g_isGuideLoading ? OpenCityToGuide() : OpenCity();
  City_Cinematic_SetCameraMoveTeamID(0, 0);
  // The operation is read before it is reset below, so it takes effect after one city load and
  // isn't repeated by the next.
  if (gamestate_Load_GetLoadingFinishOper() == LOADING_FINISH_OPEN_NEXT_DUNGEON) generalbattle_openToSetFocusToDungeonId();
  gamestate_Load_SetLoadingFinishOper(LOADING_FINISH_DO_NOTHING);
}

// ---- The logout

void CloseAllPages() {
  UI_ClearSLGFightReivewNotClosePageList();
  for (const int layer : {enZorderMap, enZorderMainMenuBar, enZorderUI}) UI_CloseAllPageLayerByZOrder(layer, true);
}

void ForgetPlayersPages() {
  ClearIAPInfo();
  ClearActorManagerResource();
  gamestate_Load_UIPerClear();
}

// Runs a frame or more after CloseAllPages and ForgetPlayersPages, so that the pages and actors go
// before the images.
void ClearScenes() {
  ClearFightPlistResource();
  ClearBeginMapPlistResource();
  ClearBeginMapBSpriteResource();
  ClearWildArmatureResource();
  ClearWildBSpriteResource();
  ClearWildPlistResource();
  ClearAllParticles();
  purgeCachedData();
  CommUIFunc_ClearCacheInfo();
  City_Cinematic_ClearAll();
}
}  // namespace

void gamestate_Load_Base_Update() {
  switch (g_loadStep) {
    case LOADING_BASE_STEP_START:
      // A dialog from an earlier base load must not block this one.
      waitingForRetry = false;
      // gamestate_Load_Leave keeps the animation if another load was requested meanwhile, so one
      // may be left over.
      m_guideAction = {};
      break;
    case LOADING_BASE_STEP_TEXT:
      // The flag is tested first: while the dialog is open, the texts must not be read again.
      // After the retry the flag is false, and this same step reads them anew.
      if (waitingForRetry || !LoadTexts()) return;
      break;
    case LOADING_BASE_STEP_DEFAULT_RESOURCE:
      LeaveMapToHost();
      LoadDefaultResource();
      break;
    case LOADING_BASE_STEP_NUMERIC_DATA:
      // Waits in the same way as the step for the texts. The steps below rely on these tables
      // being complete.
      if (waitingForRetry || !LoadTables()) return;
      break;
    case LOADING_BASE_STEP_NUMERIC_RELATIVE_DATA: GetDataManager().InitItemFuncTypesIDs(kSpeedUpItems); break;
    case LOADING_BASE_STEP_OTHER_DATA: LoadOtherData(); break;
    case LOADING_BASE_STEP_SWITCH_TO_LOGIN:
      GetGameLogicManager().SetNextState(enGameState_Login);
      UI_Touch_OpenPage();
      break;
    case LOADING_BASE_STEP_END: return;
  }
  ++g_loadStep;
}

void gamestate_Load_WorldMap_Update() {
  switch (g_loadStep) {
    case LOADING_WORLDMAP_STEP_START: g_bNeedLoadNewDayNightResWild = false; break;
    case LOADING_WORLDMAP_STEP_CLEAR: LeaveCityForWorldMap(); break;
    case LOADING_WORLDMAP_STEP_WAITING_PAGE_CLOSED:
      // The old map is deleted only once neither page exists any longer. Until then the step
      // returns and checks again in the next frame.
      if (!IsGone(kCityPage) || !IsGone(kBattlePage)) return;
      GetGameLogicManager().DeleteLevelMap();
      purgeCachedData();
      // The result tells the next step, through SwitchTheDayNightSenseOfSightLoadWild, whether the
      // images for day or night must be loaded.
      g_bNeedLoadNewDayNightResWild = SwitchTheDayNightSenseOfSightClearWild();
      break;
    case LOADING_WORLDMAP_STEP_LOAD_WORLDMAP_ARMATURE:
      // Chosen before the level is created, so that the new map already knows which kind of battle
      // map it is.
      ChooseWorldMap();
      SwitchTheDayNightSenseOfSightLoadWild(g_bNeedLoadNewDayNightResWild);
      LoadWildArmatureResource();
      break;
    case LOADING_WORLDMAP_STEP_LOAD_WORLDMAP_BSPRITE: LoadWildBSpriteResource(); break;
    case LOADING_WORLDMAP_STEP_LOAD_WORLDMAP_PLIST:
      LoadFightPlistResource();
      LoadFightParticle();
      LoadWildPlistResource();
      break;
    case LOADING_WORLDMAP_STEP_CREATE_WORLDMAP:
      GetMapManager().InitMapZoomVal(0.89, 0.55, 1.22);
      GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
      break;
    case LOADING_WORLDMAP_STEP_SWITCH_TO_WORLDMAP: SwitchToWorldMap(); break;
    case LOADING_WORLDMAP_STEP_END: return;
  }
  ++g_loadStep;
}

void gamestate_Load_MainCity_Update() {
  switch (g_loadStep) {
    case LOADING_MAINCITY_STEP_WAITING_ACTION_FINISH:
      // With a guide, frames 0 to 80 have been playing since gamestate_Start_load_MainCity, and
      // the old scene must stay untouched until they cover it. Without a guide this passes at
      // once.
      if (!GuideActionHasReached(kGuideLoadCovered)) return;
      break;
    case LOADING_MAINCITY_STEP_START: LeaveForCity(); break;
    case LOADING_MAINCITY_STEP_CLEAR_FIGHT_ACTOR:
      UI_CloseAllPageLayerByZOrder(enZorderUI);
      ClearActorManagerResource();
      break;
    case LOADING_MAINCITY_STEP_CLOSE_PRE_PAGE:
      UI_ClosePageLayerByName(kWorldMapPage);
      UI_ClosePageLayerByName(kBattlePage);
      break;
    case LOADING_MAINCITY_STEP_WAITING_PAGE_CLOSE:
      // As in the load of the world map, the old map must outlive the pages of its scene.
      if (!IsGone(kWorldMapPage) || !IsGone(kBattlePage)) return;
      GetGameLogicManager().DeleteLevelMap();
      // Kept until the step that loads the textures, which is some frames away.
      g_bNeedLoadNewDayNightRes = SwitchTheDayNightSenseOfSightClear();
      Loading_InitMistParticle();
      break;
    case LOADING_MAINCITY_STEP_CLEAR_PRE_RESOURCE:
      ClearPreviousScene();
      if (!g_isGuideLoading) {
        // Without a guide there is no animation to wait for. The return skips the increment below,
        // which would otherwise pass over the step just chosen.
        g_loadStep = LOADING_MAINCITY_STEP_CREATE_TEXTURE_RESOURCE;
        return;
      }
      // Plays frames 80 to 190 over the cleared scene. The following step pauses at 190, so that
      // loading the textures doesn't interrupt a moving picture.
      m_guideAction.gotoFrameAndPlay(kGuideLoadCovered, kGuideLoadCleared, false);
      break;
    case LOADING_MAINCITY_STEP_WAITING_ACTION_FINISH_1:
      if (!GuideActionHasReached(kGuideLoadCleared)) return;
      break;
    case LOADING_MAINCITY_STEP_CREATE_TEXTURE_RESOURCE:
      LoadDefaultResourceInGame();
      SwitchTheDayNightSenseOfSightLoad(g_bNeedLoadNewDayNightRes);
      open_all_persistent_ui();
      load_custom_icon();
      break;
    case LOADING_MAINCITY_STEP_OPEN_MAINCITY_PAGE:
      CreateCity();
      if (!g_isGuideLoading) {
        // Skips the last animation step in the same way, and the return again keeps the increment
        // from skipping the switch to the city.
        g_loadStep = LOADING_MAINCITY_STEP_SWITCH_TO_MAINCITY;
        return;
      }
      // Plays the rest from frame 190 once, and the next step waits for its end before the city is
      // shown to the guide.
      m_guideAction.gotoFrameAndPlay(kGuideLoadCleared, false);
      break;
    case LOADING_MAINCITY_STEP_WAITING_ACTION_FINISH_2:
      if (m_guideAction.isPlaying()) return;
      break;
    case LOADING_MAINCITY_STEP_SWITCH_TO_MAINCITY: SwitchToCity(); break;
    case LOADING_MAINCITY_STEP_END: return;
  }
  ++g_loadStep;
}

void gamestate_Load_LogOut_Update() {
  switch (g_loadStep) {
    case LOADING_LOGOUT_STEP_START:
      // Guides and both reconnect flags are cleared before the first page closes, so that nothing
      // of the old session carries on during the logout.
      Cinematic_Clear();
      Gamelogic_SetIsQuickReconnect(false);
      Gamelogic_SetTryReconnect(false);
      break;
    case LOADING_LOGOUT_STEP_CLOSE_PAGE: CloseAllPages(); break;
    case LOADING_LOGOUT_STEP_CLEAR_ACTORMANAGER_RESOURCE: ForgetPlayersPages(); break;
    case LOADING_LOGOUT_STEP_CLEAR_ARMATURE_RESOURCE: ClearScenes(); break;
    case LOADING_LOGOUT_STEP_CLEAR_GAME_SYSTEM: GetGameLogicManager().ExitGameToLogin(); break;
    // The modules still hold the old session here. They are reset by EndSession when
    // gamestate_Load_Leave runs for this load.
    case LOADING_LOGOUT_STEP_SWITCH_TO_LOGO: GetGameLogicManager().SetNextState(enGameState_Logo); break;
    case LOADING_LOGOUT_STEP_END: return;
  }
  ++g_loadStep;
}

// No step here waits, so this load takes one frame per step.
void gamestate_Load_BeginMap_Update() {
  switch (g_loadStep) {
    case LOADING_BEGINMAP_STEP_CLEAR_RESOURCE:
      // The images of the loading page are released before the map's own images are loaded.
      loadState_ClearLoadingRes();
      purgeCachedData();
      break;
    case LOADING_BEGINMAP_STEP_LOAD_PLIST_RESOURCE:
      LoadFightPlistResource();
      LoadBeginMapPlistResource();
      break;
    case LOADING_BEGINMAP_STEP_LOAD_SPRITE_RESOURCE: LoadBeginMapBSpriteResource(); break;
    case LOADING_BEGINMAP_STEP_LOAD_BIN:
      GetMapManager().InitMapZoomVal(0.89, 0.6, 1.22);
      GetMapManager().InitBMBuildingPostionInfo();
      break;
    case LOADING_BEGINMAP_STEP_OPEN_MAP: GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Begin); break;
    case LOADING_BEGINMAP_STEP_SWITCH_TO_BeginMap: GetGameLogicManager().SetNextState(enGameState_BeginMap); break;
    case LOADING_BEGINMAP_STEP_END: return;
  }
  ++g_loadStep;
}
