/*
 * Applies the server's reports of city moves to the client: home tile, kingdom, view, effects and
 * pages. The response handler completes a move to another kingdom: it stores the new location,
 * lets the view follow and then reloads the kingdom's data. Moves within a kingdom and those of
 * other cities go through the notification handler. Both release CityMove for the player's own
 * move and clear the stored reason. They recognize the player's city by comparing positions with
 * the current home, so the order of reading and updating that home matters.
 */
#include "SceneMap/moves/Relocated.h"

#include <algorithm>
#include <utility>

#include "Cinematic/Guide.h"
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/Relocate.h"
#include "Enum/Zorder.h"
#include "Olympus/Garrison.h"
#include "ProgManager/Marches.h"
#include "SceneMap/map/KingdomNotice.h"
#include "SceneMap/map/MapCamera.h"
#include "SceneMap/map/MapNews.h"
#include "SceneMap/map/MapView.h"
#include "SceneMap/map/WorldMapJump.h"
#include "SeaPVP/Mainmenubar.h"
#include "UISystem/MapLookups.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Period.h"
#include "UISystem/UI.h"
#include "chat/Session.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Schedule.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "gamestate/Reconnect.h"
#include "gamestate/ViewServer.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Audio.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/ZGUtils.h"
#include "message/CommMsg.h"
#include "outside/Chat.h"
#include "outside/Immigrant.h"
#include "outside/MainMenuBar.h"
#include "protobuf/map.pb.h"
#include "protobuf/map2.pb.h"

using zgame::Tile;

namespace {
constexpr char kPage[] = "UI/Event_Teleport_ZVZ_Notice";

struct State {
  int m_current_relocateReason = RELOCATE_REASON_NONE;
  Tile m_UserForceRelocatePos;
  int m_logoutSchedule = 0;   // the schedule of the logout from the old kingdom
  std::string m_lastArrival;  // the target in the last response
} state;

Tile TileOf(const protocol::TilePos& pos) { return {pos.xpos(), pos.ypos()}; }
// Tile coordinates repeat from kingdom to kingdom, so the server ID has to match too.
bool IsHome(const protocol::ServerTilePos& place) {
  return place.serverid() == GetAccountData().GetLocationServerID() && TileOf(place.pos()) == GetHome();
}
int Scene() { return GetGameLogicManager().GetCurrentStateType(); }

void UpdateHome(Tile tile) {
  SetHome(tile);
  MainMenuBar_SetHomePosX(tile.x, tile.y);
  WorldMapMsg_ReqTileInfo(tile.x, tile.y, 0);
}

void PlayOnMap(std::string_view file, Tile tile) {
  WorldMap_PlayOnce(file, enMapZorder_Paricle, zgame::GetMapPosByTilePos(tile.x, tile.y));
}

// Shows the map of the city's new kingdom, with the city in the middle.
void ShowNewHome(Tile tile) {
  worldmap_setViewOtherServerNotice();
  MainMenu_RefreshMarchProgressBar();
  worldmap_setCityBuildings();
  zgame::CZGUtils::CallSendWildMapViewRequest(1);
  Worldmap_ShowRelocateParticle(tile.x, tile.y, false);
}

// Expects the new location to be stored already, so wasInView tells whether the player was looking
// at the target kingdom. The caller passes wasAtSea, because the old location can't be read here
// any more.
void FollowCity(Tile from, Tile to, bool byLover, bool wasAtSea) {
  // wasInView has to be read before ViewServer_FollowCity, which can change the view.
  const bool wasInView = CommUIFunc_IsCurrentViewServerEqualLocation(), atSea = Util_IsOnSeaBattleServer();
  ViewServer_FollowCity();
  // A player in the main city stays there, unless the city is now in the sea battle.
  if (Scene() == enGameState_MainCity && atSea) return MainMenuBar_SwitchToWMState();
  if (Scene() != enGameState_WildMap) return;
  // The sea battle has its own menu bar and pages, which close only with the scene. So the city is loaded when the player
  // enters or leaves the battle, whatever was in view.
  if (wasAtSea != atSea || (!wasInView && !byLover)) return ViewServer_LoadCity();
  // If the target kingdom was already in view, the old coordinates belong to another map and could
  // name a different building on this one, so nothing is removed then.
  if (!wasInView && from != to) GetActorManager().RemoveWildMapBuildingByTilePos(from.x, from.y);
  ShowNewHome(to);
}

// Clears or reloads the data of the old kingdom.
void ResetKingdomData() {
  Chat_Main_RefreshWorldChannelTitle();
  Chat_Helper_QuickReConnect();
  Immigrant_CloseImmigrantRequestPage();
  GetMapManager().RequestMapTempleInfo();
  WorldMap_RequestTopFaithTitleInfo();
  ProgManager_ClearOtherMarchProgData();
  Olympus_Garrison_ClearGarrsionDetailData();
  MainMenuBar_RefreshSearchBtn();
}

// The order decides: a city in the dragon battle gets the dragon text even while a soccer event
// runs, whereas elsewhere soccer goes before the dragon event.
const char* StayReason() {
  if (GetAccountData().GetLocationServerID() == Util_GetDragonBattleServerID()) return "LC_MAP_Event_Dragon_Tips";
  if (Event_HasEventByType(SOLO_EVENT_PVP_SOCCER)) return "LC_MAP_Event_FootBall_Tips";
  return Event_HasEventByType(SOLO_EVENT_DRAGON) ? "LC_MAP_Event_Dragon_Tips" : "LC_MAP_ZVZ_Teleport_Notice1";
}
}  // namespace

Wanted CityMove;

void WorldMapMsg_SetRelocateType(int reason) { state.m_current_relocateReason = reason; }

void WorldMapMsg_OnAWESOME_RELOCATE_ACK(const protocol::AwesomeRelocateInfo& answer) {
  Answered(CityMove);
  const std::string place = answer.dst().SerializePartialAsString();
  // The exchange runs before the test, so the target is recorded for every response. A repeated
  // target alone doesn't prove a duplicate, because the city may have moved away in between and
  // now returns. Hence the comparison with the current home.
  const bool sameAsLast = std::exchange(state.m_lastArrival, place) == place;
  if (sameAsLast && IsHome(answer.dst())) return;  // a duplicate response
  // The old tile has to be read before UpdateHome overwrites it.
  const Tile from = GetHome(), to = TileOf(answer.dst().pos());
  // A reason applies to one relocation, so reading it also resets it.
  const bool byLover = std::exchange(state.m_current_relocateReason, RELOCATE_REASON_NONE) == RELOCATE_REASON_LOVETELEPORT;
  // This needs the old location, while FollowCity compares the view with the new one. So the
  // server ID is stored between the two.
  const bool wasAtSea = Util_IsOnSeaBattleServer();
  GetAccountData().SetLocationServerID(answer.dst().serverid());
  UpdateHome(to);
  GetGameLogicManager().SetEnterWildMapFocusTilePos(-1, -1);
  FollowCity(from, to, byLover, wasAtSea);
  // Away from the home kingdom the stay may be limited. The page doesn't open if no return time
  // lies ahead.
  if (GetAccountData().GetHomeServerID() != answer.dst().serverid()) WorldMapMsg_ShowZVZTeleportPage();
  ResetKingdomData();
  // The player now belongs to the new kingdom, which requires a new login.
  if (answer.optype() == SOLO_EVENT_IMMIGRATION_A) state.m_logoutSchedule = AddSchedule(Gamelogic_Logout, 2, 0);
}

void WorldMapMsg_OnRELOCATE_CITY_NTF(const protocol::RelocateNtfInfo& news) {
  const Tile from = TileOf(news.srcpos().pos()), to = TileOf(news.dstpos().pos());
  const int fromServer = news.srcpos().serverid(), toServer = news.dstpos().serverid();
  // This is decided before UpdateHome runs, because afterwards the source tile would no longer
  // match the home.
  const bool mine = IsHome(news.srcpos()), onMap = Scene() == enGameState_WildMap;
  // AWESOME_RELOCATE_ACK completes a relocation of the player's city to another kingdom. It can arrive before or after this
  // notification. Until then, touches stay blocked: the player could request the relocation again.
  if (onMap && fromServer != toServer && (mine || IsHome(news.dstpos()))) return;
  if (mine) Answered(CityMove);
  const int viewed = GetAccountData().GetCurrentViewServerID();
  if (mine) {
    UpdateHome(to);
    WorldMapMsg_SetRelocateType(RELOCATE_REASON_NONE);
    const bool shown = zgame::CZGUtils::CheckTileInCurrentScreen(to.x, to.y);
    if (onMap && viewed == toServer && !shown) worldmap_setCityBuildings();
  }
  if (Scene() == enGameState_MainCity) {
    // Moves of other cities have nothing to show in the main city. The player's own move sets the
    // tile on which the map opens next, and unless the move was forced, the map opens right away.
    if (!mine) return;
    GetGameLogicManager().SetEnterWildMapFocusTilePos(to.x, to.y);
    if (!news.force()) CommUIFunc_JumpToWorldMap(to.x, to.y);
    return;
  }
  // If source and target are the same tile, the building there has to stay.
  if (viewed == fromServer && from != to) GetActorManager().RemoveWildMapBuildingByTilePos(from.x, from.y);
  if (!onMap) return;  // another scene, such as a battle
  if (mine && !news.force()) UI_ClosePageLayerByName("UI/ui_bag");
  // A move within the kingdom in view plays both effects. For a move between kingdoms, the map
  // shows just the half that happens in the kingdom in view.
  if (viewed == fromServer) Worldmap_ShowRelocateParticle(from.x, from.y, true);
  if (viewed == toServer) Worldmap_ShowRelocateParticle(to.x, to.y, false);
  worldmap_refreshDistanceFromMyCityBrand(UI_GetPageLayerByName("UI/ui_mainmenubar"),
                                          CommUIFunc_IsCurrentViewServerEqualLocation());
  const auto [x, y] = GetGameLogicManager().GetCurGameMapLevel().GetCurCenterTilePos();
  Event_SeaPVP_Mainmenubar_RefreshCenterCoordinateWidget(x, y);
}

void Worldmap_ShowRelocateParticle(int x, int y, bool leaves) {
  // The sound plays even for a tile outside the screen, where the picture is left out.
  zgame::PlayEffect("Sfx_telepoert.ogg");
  if (zgame::CZGUtils::CheckTileInCurrentScreen(x, y))
    PlayOnMap(leaves ? "city_transport_1.bin" : "city_transport_2.bin", {x, y});
}

void WorldMapMsg_OnFORCE_RELOCATE_NTF(const protocol::TilePos& pos) {
  const zgame::CWildMapBuilding building = GetActorManager().FindWildMapBuildingByTilePos(pos.xpos(), pos.ypos());
  if (!building) return;
  if (building.GetType() == enActorType_WildCityBuilding) PlayOnMap("UI_fuck_off.bin", TileOf(pos));
  WorldMapMsg_SetRelocateType(RELOCATE_REASON_NONE);
}

void WorldMapMsg_OnNtfUserForceRelocate(const protocol::NtfUserForceRelocate& news) {
  // The dialog's action takes no arguments, so the tile is kept in the state until the player
  // agrees to see it.
  state.m_UserForceRelocatePos = TileOf(news.dstpos());
  MessageBox_Ask(GetGameTextChar("LC_ALERT_the_defeated_relocate_tip"), "LC_COMMON_Tips_icon", "LC_COMMON_View",
                 WorldMapMsg_JumpToForceRelocate);
}

void WorldMapMsg_JumpToForceRelocate() {
  const Tile tile = state.m_UserForceRelocatePos;
  // A default tile means that no forced move has been stored since the module was set up.
  if (tile != Tile{}) CommUIFunc_JumpToWorldMap(tile.x, tile.y);
}

void WorldMapMsg_ShowZVZTeleportPage() {
  constexpr int kLongest = 18000;
  if (Util_IsOnSeaBattleServer() || g_ZVZReturnTime <= GetCurrServerTime()) return;
  const Page page = UI_OpenPage(kPage, "LC_MAP_ZVZ_Teleport_Notice_Title");
  Say(page, "Why", StayReason());
  Say(page, "Return", "LC_MAP_ZVZ_Teleport_Notice2");
  Say(page, "ConfirmCaption", "LC_COMMON_Ok");
  // The setting is in seconds and limited to 18000, which is five hours, while the return time is
  // in milliseconds. A setting of 7200 starts the period 7,200,000 ms before the return time; one
  // of 20000 is cut to 18000.
  const int64_t seconds = std::min(GetConstInt("war_license_last_time", kLongest), kLongest);
  UI_ShowPeriod(UI_GetNode(page, "Stay"), g_ZVZReturnTime - seconds * 1000, g_ZVZReturnTime, "LC_COMMON_Remain");
  UI_CloseOnTouch(page, "Confirm");
  // In the dragon battle the guide starts after this page has closed, not on top of it.
  UI_SetCloseListener(page, [] {
    if (GetAccountData().GetLocationServerID() == Util_GetDragonBattleServerID()) Gamelogic_InitGuide();
  });
}

MODULE(Maps, Relocated) {
  // The schedule is removed before the state is cleared. Otherwise its ID would be lost and the
  // logout could still run.
  RemoveSchedule(state.m_logoutSchedule);
  state = {};
  CityMove = {};
  HANDLE(AWESOME_RELOCATE_ACK, WorldMapMsg_OnAWESOME_RELOCATE_ACK);
  HANDLE(RELOCATE_CITY_NTF, WorldMapMsg_OnRELOCATE_CITY_NTF);
  HANDLE(FORCE_RELOCATE_NTF, WorldMapMsg_OnFORCE_RELOCATE_NTF);
  HANDLE(NTF_USER_FORCE_RELOCATE, WorldMapMsg_OnNtfUserForceRelocate);
}
