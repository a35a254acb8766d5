/*
 * Moves the view from one server's map to another. Call_SwitchServerByID stores the target state
 * and tile and sends the request. The answer puts the new server into the account data and then,
 * depending on where the player is, loads the world map, loads the city or swaps the map in place.
 * The swap waits for the mist to close, and gamestate_worldmapstate_chgServerMid then rebuilds the
 * map. The old server ID and the tile are carried across these steps in state, since the account
 * data already has the new ID by then. ViewServer_FollowCity changes the view without a request.
 */
#include "gamestate/ViewServer.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/GameState.h"
#include "Enum/Royal.h"
#include "Enum/Tile.h"
#include "Olympus/PresidentSkills.h"
#include "SceneMap/map/KingdomNotice.h"
#include "SceneMap/map/MapView.h"
#include "SceneMap/tile/MapTarget.h"
#include "SceneMap/tile/TilePages.h"
#include "UISystem/MapLookups.h"
#include "UISystem/UIManager.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "event/topbattle/KickBall.h"
#include "gamestate/Load.h"
#include "gamestate/SceneResources.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/OverallMap.h"
#include "host/ProgManager.h"
#include "host/ZGUtils.h"
#include "login/Connection.h"
#include "outside/Loading.h"
#include "outside/MainMenuBar.h"
#include "protobuf/map2.pb.h"

using zgame::CMapManager;
using zgame::Tile;

// Declared here because SwitchMapInPlace passes it on, while its definition needs the helpers in
// between.
void gamestate_worldmapstate_chgServerMid();

namespace {
struct State {
  // FindCrossing needs both sides of a switch, and the account data holds only the current one.
  int m_preServerIDWhenSwitch = 0;
  int m_switchServerToGameState = enGameState_NULL;
  int m_switchServerFocusX = kRoyalCity, m_switchServerFocusY = kRoyalCity;
  Wanted m_switchRequest;
} state;

// These battles take place on maps of their own, each with its own server ID.
enum Battle { kNone, kTopBattle, kSeaBattle, kDragonBattle };
// A row is enough for FindCrossing and ShowBattleMap to cover a battle. What only one battle needs
// is tested by its name further on.
struct BattleServer {
  Battle battle;
  int (*server)();  // returns the battle's server ID; 0 for none
  void (CMapManager::*show)(bool in);
};
constexpr BattleServer kBattleServers[] = {
    {kTopBattle, Util_GetTopBattleServerID, &CMapManager::SetCurrentInTopBattleWild},
    {kSeaBattle, Util_GetSeaBattleServerID, &CMapManager::SetCurrentInSeaBattle},
    {kDragonBattle, Util_GetDragonBattleServerID, &CMapManager::SetCurrentInDragonBattle},
};

struct Crossing {
  Battle battle = kNone;
  bool entering = false;  // false: leaving it
};

// Returns which battle the player enters or leaves by switching between these server IDs. From one battle to another, the
// first one in kBattleServers counts.
Crossing FindCrossing(int from, int to) {
  for (const BattleServer& row : kBattleServers) {
    const int server = row.server();
    // Skips a battle that has no server, and one whose server is neither or both of the two IDs.
    // If the top battle is on 900 and the sea battle on 901, going from 12 to 901 enters the sea
    // battle, but going from 900 to 901 counts as leaving the top battle, whose row comes first.
    if (server <= 0 || (from == server) == (to == server)) continue;
    return {row.battle, to == server};
  }
  return {};
}

void ShowBattleMap(Crossing crossing) {
  // kNone has no row, so a switch between two ordinary servers changes nothing here.
  for (const BattleServer& row : kBattleServers)
    if (row.battle == crossing.battle) (GetMapManager().*row.show)(crossing.entering);
}

Tile TileOfMyTemple() {
  const int id = Util_GetTopBattleTempleID();
  if (id <= 0) return {kRoyalCity, kRoyalCity};
  // If the player's own temple isn't found, the first temple of the battle is tried, and after
  // that the royal city's tile is used.
  for (const int temple : {id, FIRST_TOPBATTLE_TEMPLE_ID})
    if (const auto found = GetMapManager().GetMapTempleNumericInfoByID(temple, true))
      return {found.TilePosX, found.TilePosY};
  return {kRoyalCity, kRoyalCity};
}

Tile UsualTile(int server) {
  // Tested first, so the player's own city wins over the temple if both are on this server.
  if (server == GetAccountData().GetLocationServerID()) return GetHome();
  return server == Util_GetTopBattleServerID() ? TileOfMyTemple() : Tile{kRoyalCity, kRoyalCity};
}

void RequestDragonMonsters() { Packet_Number(MONSTER_EVENT_REQ, SOLO_EVENT_MONSTER); }

void SendSwitchMsgForChgServer(int server) {
  const zgame::CAccountData& account = GetAccountData();
  // No request goes out for the map that is already on view, though the caller has stored the new
  // state and tile by then.
  if (server == account.GetCurrentViewServerID()) return;
  // Server ID 0 tells the server that the player no longer views the old map.
  WorldMapMsg_GuestReqTileInfoFullParam(state.m_switchServerFocusX, state.m_switchServerFocusY, 0, account.GetPlayerUserID(),
                                        false);
  protocol::SwitchServerInfo request;
  request.set_serverid(server);
  request.set_userid(account.GetPlayerUserID());
  request.set_userserverid(account.GetHomeServerID());
  request.set_allianceid(account.GetPlayerAllianceID());
  // Outside the top battle, the simple map is needed only while the overall map has no land data
  // for the server.
  request.set_isneedsimplemap(server == Util_GetTopBattleServerID() ||
                              !zgame::CZGUtils::GetOverallMapView().CheckLandDataExistByServerId(server));
  Request(GUEST_SWITCH_SERVER_VIEW_REQ, request, state.m_switchRequest);
}

void ClearMap(zgame::CGameMapLevel map, Crossing crossing) {
  // The dragon battle isn't included, so its map keeps the loaded files for day or night and the
  // level type.
  const bool otherGround = crossing.battle == kTopBattle || crossing.battle == kSeaBattle;
  GetActorManager().ClearWildMapActors(otherGround);
  if (!otherGround) return;
  SwitchTheDayNightSenseOfSightLoadWild(g_bNeedLoadNewDayNightResWild);
  // True only on entering the top battle. Leaving it, or crossing to or from the sea battle,
  // passes false.
  map.SwitchWildMapLevelType(crossing.battle == kTopBattle && crossing.entering);
}

void RefreshOverallMap(Crossing crossing) {
  zgame::COverallMapView& map = zgame::CZGUtils::GetOverallMapView();
  const bool topBattle = crossing.battle == kTopBattle;
  // SwitchMapInPlace has closed this page for the same crossing, so it has to be created anew.
  if (topBattle) map.CreateOverallViewPage();
  map.SetTimeForRequestMapData(topBattle && crossing.entering ? REFRESH_OVERALL_VIEW_LAND_DATA_TIME_IN_TOPBATTLE
                                                              : REFRESH_OVERALL_VIEW_LAND_DATA_TIME);
}

void RequestMapContents() {
  const int x = state.m_switchServerFocusX, y = state.m_switchServerFocusY;
  // The account data has the new server by now, so this tells whether the player is back on the
  // map with their city. On another map the old temples and titles are cleared first, and the
  // requests are those of a guest.
  if (CommUIFunc_IsCurrentViewServerEqualLocation()) {
    WorldMapMsg_ReqTileInfo(x, y, 0);
    Packet_Cmd(TITAN_MARCH_REQ);
    GetMapManager().RequestMapTempleInfo();
    WorldMap_RequestTopFaithTitleInfo();
    return Olympus_SkillExcuteAllSkill();
  }
  GetMapManager().ClearSimpleTempleInfo();
  GetMapManager().ClearTopFaithTitleInfo();
  WorldMapMsg_GuestReqTileInfo(x, y, 0);
  WorldMap_RequestGuestSimpleTempleList(false);
}

// Closes the pages about tiles and armies, and removes the target and the marches of other players: they don't exist on the
// next map.
void CloseOldMap() {
  MapPages_Close();
  WildMap_SetTarget({});
  GetProgManager().ClearOtherMarchProg();
}

void LoadWorldMap() {
  // On the map with the player's city the view starts at the city, and the stored tile isn't used.
  if (CommUIFunc_IsCurrentViewServerEqualLocation())
    GetGameLogicManager().SetEnterWildMapFocusTilePos(GetHome().x, GetHome().y);
  else GetGameLogicManager().SetEnterWildMapFocusTilePos(state.m_switchServerFocusX, state.m_switchServerFocusY);
  Loading_MistClose(gamestate_Start_load_WorldMap, 0.60, 0.45);
}

void SwitchMapInPlace() {
  // The map of a top battle has its own rule for the night, so the old look may have to go here.
  // The check relies on the new server being in the account data already. ClearMap reads the flag
  // once the mist has closed and loads the new look.
  if (FindCrossing(state.m_preServerIDWhenSwitch, GetAccountData().GetCurrentViewServerID()).battle == kTopBattle) {
    zgame::CZGUtils::GetOverallMapView().CloseOverallViewPage();
    g_bNeedLoadNewDayNightResWild = SwitchTheDayNightSenseOfSightClearWild();
  }
  Loading_MistClose(gamestate_worldmapstate_chgServerMid, 0.89, 1.22);
}
}  // namespace

// Replaces the map with that of the new kingdom while the mist hides the screen.
void gamestate_worldmapstate_chgServerMid() {
  zgame::CGameMapLevel map = GetGameLogicManager().GetCurGameMapLevel();
  if (!map) return;
  const Crossing crossing = FindCrossing(state.m_preServerIDWhenSwitch, GetAccountData().GetCurrentViewServerID());
  ShowBattleMap(crossing);
  ClearMap(map, crossing);
  if (crossing.battle == kDragonBattle) RequestDragonMonsters();
  map.SetCurrentServerScrollViewLimitArea();
  zgame::CZGUtils::purgeCachedData();
  Olympus_SkillClearPresidentSkillEffect();
  map.SetToCamera(state.m_switchServerFocusX, state.m_switchServerFocusY, false);
  worldmap_setViewOtherServerNotice();
  RefreshOverallMap(crossing);
  // Comes after ClearMap, so that the new contents aren't cleared along with the old ones.
  RequestMapContents();
  GetActorManager().GetWildRoyalBuilding().SetWildBuildingDisplay();
  MainMenuBar_RefreshSearchBtn();
  MainMenuBar_RefreshSoccerBtn();
  UI_ClosePageLayerByName("UI/Event_ZoneVSZoneNew");
  UI_ClosePageLayerByName("UI/Event_all");
  Loading_MistOpen(5.3, 0.9);
}

void MessageOnSwitchServerViewAck(const protocol::SwitchResult& result) {
  Util_DebugShowCurProtocolName(__func__);
  // Only the answer to the request made by SendSwitchMsgForChgServer is taken.
  if (!Answered(state.m_switchRequest)) return;
  zgame::CAccountData& account = GetAccountData();
  // Has to be read before the account data gets the new ID below.
  state.m_preServerIDWhenSwitch = account.GetCurrentViewServerID();
  if (result.desserverid() == state.m_preServerIDWhenSwitch) return;
  CloseOldMap();
  MainMenu_RefreshMarchProgressBar();
  account.SetCurrentViewServerID(result.desserverid());
  account.SetCurrViewServerZVZ(result.iszvz());
  account.SetCurrViewServerRevenge(result.isrevenge());
  TopBattle_Event_KickBall_RefreshMainmenubarSearchBtn();
  // From the city the world map is loaded in any case, whatever target state was stored.
  if (GetGameLogicManager().GetCurrentStateType() == enGameState_MainCity) return LoadWorldMap();
  if (state.m_switchServerToGameState == enGameState_MainCity) return ViewServer_LoadCity();
  if (state.m_switchServerToGameState == enGameState_WildMap) SwitchMapInPlace();
}

void Call_SwitchServerByID(int server, int nextState, int focusX, int focusY) {
  const bool home = server == GetAccountData().GetLocationServerID();
  const Tile usual = UsualTile(server);
  // If the caller names no state, the server with the player's city leads to the city and any
  // other to the world map.
  state.m_switchServerToGameState = nextState != enGameState_NULL ? nextState
                                    : home                        ? enGameState_MainCity
                                                                  : enGameState_WildMap;
  // The coordinates are replaced separately: a given x with kUsualTile for y keeps that x and
  // takes usual.y.
  state.m_switchServerFocusX = focusX != kUsualTile ? focusX : usual.x;
  state.m_switchServerFocusY = focusY != kUsualTile ? focusY : usual.y;
  if (!home && server == Util_GetDragonBattleServerID()) RequestDragonMonsters();
  // Comes last, because sending the request and handling its answer both use the stored values.
  SendSwitchMsgForChgServer(server);
}

void Call_BackToLocationServer() {
  MainMenuBar_RefreshTopWarRankButton();
  // The current state is passed on, because without one the switch would lead to the city.
  if (!CommUIFunc_IsCurrentViewServerEqualLocation())
    Call_SwitchServerByID(GetAccountData().GetLocationServerID(), GetGameLogicManager().GetCurrentStateType());
}

void ViewServer_FollowCity() {
  zgame::CAccountData& account = GetAccountData();
  if (CommUIFunc_IsCurrentViewServerEqualLocation()) return;
  // Must come before the viewed server changes, since it compares that one with the server of the
  // city.
  ShowBattleMap(FindCrossing(account.GetCurrentViewServerID(), account.GetLocationServerID()));
  CloseOldMap();
  GetActorManager().ReleaseAllArmy();  // the server sends the armies on the new map
  account.SetCurrentViewServerID(account.GetLocationServerID());
}

void ViewServer_LoadCity() {
  GetGameLogicManager().SetEnterWildMapFocusTilePos(-1, -1);
  // Starts before the mist closes, so the lock is already requested when the load begins.
  WaitingConnnect_Start(30, {.hidden = true, .lock = kCityLoadLock});
  Loading_MistClose([] { gamestate_Start_load_MainCity(); }, 0.89, 1.22);
}

MODULE(States, ViewServer) {
  // Also drops an open request and puts the stored tile back to the royal city.
  state = {};
  HANDLE(GUEST_SWITCH_SERVER_VIEW_ACK, MessageOnSwitchServerViewAck);
}
