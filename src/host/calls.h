#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "host/Action.h"

namespace zgame {
class CArmy;
class CBaseActor;
class CHeroTeam;
class CTeam;
class CWildMapBuilding;
class CZGBaseData;
class ImageView;
class Node;
class Page;
class ZGProperty;
}  // namespace zgame

// Every operation that the host calls by name, once, with its signature. They have C linkage so that a definition
// with other arguments does not compile. The host calls up nowhere else.
extern "C" {

// Frames and states
void Gamelogic_Update(int state, int invalidCount, double seconds);
void gamestate_Start_GameLogo();
void gamestate_logo_Enter();
void gamestate_logo_Leave();
void gamestate_Load_Enter();
void gamestate_Load_Leave();
void gamestate_maincitystate_Enter();
void gamestate_maincitystate_Leave();
void gamestate_worldmapstate_Enter();
void gamestate_worldmapstate_Leave();
void gamestate_beginmapstate_Enter();
void gamestate_beginmapstate_Leave();
void Init_Begin_Scripts();  // the opening's scenes
void Init_Plot_Scripts();
bool Run_Begin_FirstFight();                       // then they begin
void gamestate_beginmapstate_OpenSand();           // sand blows over the map
bool gamestate_beginmapstate_IsSkyLayer(int tag);  // of a layer of the map
void gamestate_tailermapstate_Enter();
void gamestate_tailermapstate_Leave();
void Init_Trailer_Scripts();             // the trailer's scene
bool Run_Trailer_Start();                // then it begins
void TriggerMultiTouchInTrailerState();  // the player has used several fingers at once
void TriggerOverallViewMapTouchEvent();  // or touched the picture of the whole world
void gamestate_generalbattlestate_Enter();
void gamestate_generalbattlestate_Leave();
void gamestate_recordplaystate_Enter();
void gamestate_recordplaystate_Leave();

// The resource download
void gamestate_downloadSendRequest(int channelID, int versionCode, int externalUpdate);  // the last: -1 for none
void gamestate_showAnnounceMentPage();
void gamestate_downloadShowDownloadSizeMsgBox(int64_t bytes);
void gamestate_Start_load_Base();  // it has ended

// Maps
void maincity_setCityBuildings();
void City_Cinematic_InitNodePath(int index, double x, double y);  // a point of the ways in the city, from 1
// Somebody who stands about in the city by day or by night; with a building (0: always), only where that stands.
void City_Cinematic_InitNpc(const std::string& name, double x, double y, int building, double scaleX, int id, bool night);
void DockShop_InitShip();  // the city stands
void maincity_clickTouchAreaObj(int posID);
void maincity_clickBuilding(int posID);
bool CheckProgCanShow(const zgame::CZGBaseData& record);
void ProgManager_AddUnshowMarch(int marchID);
void worldmap_setCityBuildings();
void WildMap_ClickBaseActor(const zgame::CBaseActor& actor);
void WildMap_ClickEmptyMap(int tileX, int tileY, int tileGID, double mapPosX, double mapPosY);
void worldmap_refreshCenterCoordinateWidget(int tileX, int tileY);          // the tile in the middle of the world map
void WorldMap_ExeFuncWhenSingleRebelDie(const zgame::CBaseActor& monster);  // one on the world map
void WildMap_ReleaseBuildingActor(int tileX, int tileY);                    // what stood there leaves
// Ask the server for the world map around a tile: of the player's own server, or as a guest of the one in view.
// (-1, -1) is where the player's city stands. A forced view skips the points that watch towers see.
void WorldMapMsg_ReqTileInfo(int x, int y, int forceView);
void WorldMapMsg_GuestReqTileInfo(int x, int y, int forceView);
void WorldMapMsg_ReqSimpleTileInfo(int x, int y);  // as the map shows from afar
void WorldMapMsg_ReqSimpleGuestTileInfo(int x, int y);
void Olympus_SetOlympusUIDisplay(const zgame::CBaseActor& city);  // the royal city of another map has appeared
void AccountData_MyCityHideChgCallback(bool hidden);              // the player's city on the world map

void WorldMap_ExcuteOpenOlympusTempleListPage();  // the list that the player has asked for is there

// Armies on a map: what they do next. Results are enFightResult_...
void Army_Move(zgame::CArmy army, double distance, double warning);  // to its target, and from where that sees it
void Army_OrderEnemyCityDefend(zgame::CArmy army);                   // who defends the target comes out
bool Army_SetArmyAttackWayByDefender(zgame::CArmy army, const zgame::CBaseActor& defender, bool toAttackPos);
void Army_AttackFinish(int result, zgame::CArmy army, const zgame::CBaseActor& target);
void Army_Siege_WaitTeamAttack(int result, zgame::CArmy army, const zgame::CBaseActor& target);  // the assault is over
void Army_Siege_WaitSiegeEnd(zgame::CArmy army, const zgame::CBaseActor& target);
void Army_Die(zgame::CArmy army);
void Army_ArmyRequestGoBack(zgame::CArmy army);  // it has nothing more to do there
void Army_GoBack(zgame::CArmy army);             // it sets out for home
void Army_GotoTown(zgame::CArmy army);           // it has entered what stood at the end of its way
bool Army_IsAttackMission(const zgame::CArmy& army);
bool Army_CheckHasFightArmyAt(int tileX, int tileY);

// How armies look
void CreateAnimByWarriorData(zgame::CTeam team, const zgame::ZGProperty& warrior);  // a new team
void CheckCurrentPhy(zgame::CTeam team);                                            // it stands on another tile
void Team_InitArrow(const zgame::ImageView& arrow, const zgame::CTeam& team);
void FightFunction_ComputeTeamDisplayNum(zgame::CArmy army, int64_t troops, int kind,  // enArmService_...
                                         std::optional<int> mostFigures = std::nullopt);
void FightFunction_ComputeHeroDisplayNum(zgame::CArmy army, int heroLevel, int baseFigures, int mostFigures);
void FightFunction_ComputeTeamDisplayNumInTopBattle(zgame::CArmy army, bool rally = false);
void FightFunction_ComputeTeamDisplayNumInSeaPVP(zgame::CArmy army, bool rally = false);

// Hero battles. Heroes are told by their object IDs, unless it says otherwise.
void gamestate_generalbattlestate_FightFinished(int army);  // which has lost
void gamestate_generalbattlestate_RestartTime();            // a skill has been shown
void gamestate_generalbattlestate_SetSkillShowAvatar(int skill, const zgame::Node& layer);
void gamestate_generalbattlestate_ShowCantReleaseTips(int why);  // ReleaseSkillResult_...
void gamestate_refreshGeneralHPDisplayInbattlemenubarByID(int hero);
void gamestate_SetHeroPanelService(int hero, int troopKind);
void gamestate_SetHeroPanelInDeadStateByObjectID(int hero);
void gamestate_setGeneralCDProgressBarPercentageByObjectId(int hero, double percent);
void gamestate_GeneralMenuBarRefreshCoolDownTime(int hero, double seconds);  // a skill cools down from now on
void gamestate_ShowSkillCoolDownParticle(int hero);                          // his skill can be released
void gamestate_HideSkillCoolDownParticle(int hero);
void gamestate_generalbattlestate_touchEndEvent(const zgame::CHeroTeam& target);  // the selected hero was sent there
void gamestate_generalbattlestate_touchEndEventNoTarget();
void gamestate_generalbattlestate_touchEndEventConverge(const zgame::CHeroTeam& enemy);  // everybody was
void gamestate_generalbattlestate_DisplayDropItem(const std::vector<zgame::Node>& items, double mapX, double mapY);
void gamestate_generalbattlestate_KillConfirm(int ownHeroID, int enemyHeroID);  // which heroes they are
void gamestate_generalbattlestate_AppearNewMonster(int heroID, const zgame::CHeroTeam& team);
void gamestate_recordplaystate_FightFinished();

// What floats above something on the world map, painted as the thing is now
void WoldMapMsg_SetCityCommUI(const zgame::CWildMapBuilding& city);
void WoldMapMsg_SetSeaBattleShipCommUI(const zgame::CWildMapBuilding& city);  // instead, in the sea battle
void WoldMapMsg_SetCityBuffUI(const zgame::CWildMapBuilding& city);           // what the president does for its alliance
void WoldMapMsg_SetCityShowTitle(const zgame::CWildMapBuilding& city);
void WoldMapMsg_SetCityShowCampTitle(const zgame::CWildMapBuilding& city);
void WoldMapMsg_SetTempleCommUI(const zgame::CWildMapBuilding& temple);
void WoldMapMsg_SetResLandCommUI(const zgame::CWildMapBuilding& resource);
void WoldMapMsg_SetRebelCommUI(const zgame::CWildMapBuilding& monster, int newMonster);  // above 0: in the newer look
void WoldMapMsg_SetSeaBattleRebelUI(const zgame::CWildMapBuilding& found);
void WoldMapMsg_SetBarBarianCommUI(const zgame::CWildMapBuilding& camp, int level);
void WorldMap_SetWildResBuildingAnims(const zgame::CWildMapBuilding& resource, int tileType);

// Account
void CommMsg_OnUSER_ITEMS_NTF_CPPCallback();     // the list of owned items was replaced
void ShopBag_RefreshFromC(int tab, int itemID);  // an item of that tab of the bag has changed; 0: maybe all

// Connection and device platform
void Gamelogic_SocketClosed();
void Login_SocketConnectFailed();
void GameLogic_Network_Flow(int command, int length);
void Gamelogic_dealCmdInMainThread(const std::string& json);
void Gamelogic_keyKeyBoardReleaseCallBack(int key);          // a released key that no page took
void Gamelogic_closePageByBackKey(const std::string& page);  // the back key has closed it
void Gamelogic_ResumeCallBack();                             // the game is in the foreground again

// Pages and touches
void UI_PlayOpenAction(const zgame::Page& page, int openAction, double seconds, double delay, const Action& end);
void UI_ClosePageLayerAnimated(const zgame::Page& page, int closeAction, double seconds, const Action& end);
void UI_ExecuteClosePage(const zgame::Page& page);  // the page is closing
void UI_ExecuteSetOnTop(const zgame::Page& page);   // the page has come back on top of its layer
void UI_SetWater(const zgame::Page& page);
void Cinematic_Guide_TouchendCall(int tag, int touchEvent, const zgame::Node& sender);  // before the control's handler
void Hyperlinkcmd_Callback(const std::string& parameter);                               // a link in a rich text was touched

}  // extern "C"
