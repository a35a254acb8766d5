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

// The functions of the game that the host calls by name, each declared once. They have C linkage so that a definition with
// other parameters doesn't compile. ChatCalls.h, ReplayCalls.h and SkillCalls.h declare the others.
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
void Init_Begin_Scripts();  // prepares the opening battles of a new player
void Init_Plot_Scripts();
bool Run_Begin_FirstFight();                       // starts the first of these battles
void gamestate_beginmapstate_OpenSand();           // shows blowing sand over the map of the opening
bool gamestate_beginmapstate_IsSkyLayer(int tag);  // whether this layer of the opening's map is the sky
void gamestate_tailermapstate_Enter();
void gamestate_tailermapstate_Leave();
void Init_Trailer_Scripts();             // prepares the trailer for new players
bool Run_Trailer_Start();                // starts the trailer
void TriggerMultiTouchInTrailerState();  // the player has touched the trailer's map with two fingers
void TriggerOverallViewMapTouchEvent();  // the player has tapped the overall map (host/OverallMap.h)
void gamestate_generalbattlestate_Enter();
void gamestate_generalbattlestate_Leave();
void gamestate_recordplaystate_Enter();
void gamestate_recordplaystate_Leave();

// The resource download
void gamestate_downloadSendRequest(int channelID, int versionCode, int externalUpdate);  // -1: the host downloads files
void gamestate_showAnnounceMentPage();
void gamestate_downloadShowDownloadSizeMsgBox(int64_t bytes);
void gamestate_Start_load_Base();  // the download has ended or isn't needed

// Maps
void maincity_setCityBuildings();
void City_Cinematic_InitNodePath(int index, double x, double y);  // a point of the walking paths; index starts at 1
// Adds a figure that stands in the city by day or by night. If `building` isn't 0, the figure is shown only if the city has
// a building of that type.
void City_Cinematic_InitNpc(const std::string& name, double x, double y, int building, double scaleX, int id, bool night);
void DockShop_InitShip();  // called after maincity_setCityBuildings
void maincity_clickTouchAreaObj(int posID);
void maincity_clickBuilding(int posID);
bool CheckProgCanShow(const zgame::CZGBaseData& record);
void ProgManager_AddUnshowMarch(int marchID);
void worldmap_setCityBuildings();
void WildMap_ClickBaseActor(const zgame::CBaseActor& actor);
void WildMap_ClickEmptyMap(int tileX, int tileY, int tileGID, double mapPosX, double mapPosY);
void worldmap_refreshCenterCoordinateWidget(int tileX, int tileY);          // another tile is in the middle of the screen
void WorldMap_ExeFuncWhenSingleRebelDie(const zgame::CBaseActor& monster);  // an army has defeated the monster
void WildMap_ReleaseBuildingActor(int tileX, int tileY);  // the object on this tile was removed or replaced
// Request the tiles around (x, y) from the server. The functions with "Guest" in their name do so for the kingdom in view,
// when it isn't that of the player's city. ReqTileInfo with (-1, -1) requests the surroundings of the city. forceView 1:
// without observation points (SkipOBPoint).
void WorldMapMsg_ReqTileInfo(int x, int y, int forceView);
void WorldMapMsg_GuestReqTileInfo(int x, int y, int forceView);
void WorldMapMsg_ReqSimpleTileInfo(int x, int y);  // fewer details, for the zoomed-out map
void WorldMapMsg_ReqSimpleGuestTileInfo(int x, int y);
void Olympus_SetOlympusUIDisplay(const zgame::CBaseActor& city);  // the royal city of the kingdom in view has appeared
void AccountData_MyCityHideChgCallback(bool hidden);  // true: the player's city moves as a ship in the sea battle

void WorldMap_ExcuteOpenOlympusTempleListPage();  // the requested list of temples has arrived

// Armies on a map: the host reports each stage of a march or battle, and the game decides what follows. A result is one of
// enFightResult_...
void Army_Move(zgame::CArmy army, double distance, double warning);  // `distance` to the target; within `warning` it stops
void Army_OrderEnemyCityDefend(zgame::CArmy army);  // creates the army that defends the target, if there is one
bool Army_SetArmyAttackWayByDefender(zgame::CArmy army, const zgame::CBaseActor& defender, bool toAttackPos);
void Army_AttackFinish(int result, zgame::CArmy army, const zgame::CBaseActor& target);
void Army_Siege_WaitTeamAttack(int result, zgame::CArmy army, const zgame::CBaseActor& target);  // after the first attack
void Army_Siege_WaitSiegeEnd(zgame::CArmy army, const zgame::CBaseActor& target);
void Army_Die(zgame::CArmy army);
void Army_ArmyRequestGoBack(zgame::CArmy army);  // the army has nothing left to do at its target
void Army_GoBack(zgame::CArmy army);             // starts the return march
void Army_GotoTown(zgame::CArmy army);           // the army has entered the city or building at the end of its march
bool Army_IsAttackMission(const zgame::CArmy& army);
bool Army_CheckHasFightArmyAt(int tileX, int tileY);

// The appearance of armies
void CreateAnimByWarriorData(zgame::CTeam team, const zgame::ZGProperty& warrior);  // loads the ship of a new team
void CheckCurrentPhy(zgame::CTeam team);  // the team has reached another tile: its ship is shown only on water and clouds
void Team_InitArrow(const zgame::ImageView& arrow, const zgame::CTeam& team);
void FightFunction_ComputeTeamDisplayNum(zgame::CArmy army, int64_t troops, int kind,  // enArmService_...
                                         std::optional<int> mostFigures = std::nullopt);
void FightFunction_ComputeHeroDisplayNum(zgame::CArmy army, int heroLevel, int baseFigures, int mostFigures);
void FightFunction_ComputeTeamDisplayNumInTopBattle(zgame::CArmy army, bool rally = false);
void FightFunction_ComputeTeamDisplayNumInSeaPVP(zgame::CArmy army, bool rally = false);

// Hero battles. `hero` is the object ID of a hero in the battle.
void gamestate_generalbattlestate_FightFinished(int army);  // the ID of the defeated army
void gamestate_generalbattlestate_RestartTime();            // resumes the countdown after a skill animation
void gamestate_generalbattlestate_SetSkillShowAvatar(int skill, const zgame::Node& layer);
void gamestate_generalbattlestate_ShowCantReleaseTips(int why);  // ReleaseSkillResult_...
void gamestate_refreshGeneralHPDisplayInbattlemenubarByID(int hero);
void gamestate_SetHeroPanelService(int hero, int troopKind);
void gamestate_SetHeroPanelInDeadStateByObjectID(int hero);
void gamestate_setGeneralCDProgressBarPercentageByObjectId(int hero, double percent);
void gamestate_GeneralMenuBarRefreshCoolDownTime(int hero, double seconds);  // the cooldown of the hero's skill starts
void gamestate_ShowSkillCoolDownParticle(int hero);                          // the hero's skill is ready
void gamestate_HideSkillCoolDownParticle(int hero);
void gamestate_generalbattlestate_touchEndEvent(const zgame::CHeroTeam& target);  // the selected hero was sent to `target`
void gamestate_generalbattlestate_touchEndEventNoTarget();
void gamestate_generalbattlestate_touchEndEventConverge(const zgame::CHeroTeam& enemy);  // all heroes were sent to `enemy`
void gamestate_generalbattlestate_DisplayDropItem(const std::vector<zgame::Node>& items, double mapX, double mapY);
void gamestate_generalbattlestate_KillConfirm(int ownHeroID, int enemyHeroID);  // IDs in the table of heroes
void gamestate_generalbattlestate_AppearNewMonster(int heroID, const zgame::CHeroTeam& team);
void gamestate_recordplaystate_FightFinished();

// Refresh the map label of an object on the world map
void WoldMapMsg_SetCityCommUI(const zgame::CWildMapBuilding& city);
void WoldMapMsg_SetSeaBattleShipCommUI(const zgame::CWildMapBuilding& city);  // replaces SetCityCommUI during the sea battle
void WoldMapMsg_SetCityBuffUI(const zgame::CWildMapBuilding& city);           // the king's skills that help its alliance
void WoldMapMsg_SetCityShowTitle(const zgame::CWildMapBuilding& city);
void WoldMapMsg_SetCityShowCampTitle(const zgame::CWildMapBuilding& city);
void WoldMapMsg_SetTempleCommUI(const zgame::CWildMapBuilding& temple);
void WoldMapMsg_SetResLandCommUI(const zgame::CWildMapBuilding& resource);
// newMonster above 0: the bar shows the monster's strength, not its health.
void WoldMapMsg_SetRebelCommUI(const zgame::CWildMapBuilding& monster, int newMonster);
void WoldMapMsg_SetSeaBattleRebelUI(const zgame::CWildMapBuilding& found);
void WoldMapMsg_SetBarBarianCommUI(const zgame::CWildMapBuilding& camp, int level);
void WorldMap_SetWildResBuildingAnims(const zgame::CWildMapBuilding& resource, int tileType);

// Account
void CommMsg_OnUSER_ITEMS_NTF_CPPCallback();     // the list of owned items was replaced
void ShopBag_RefreshFromC(int tab, int itemID);  // an item in this tab of the bag has changed; itemID 0: maybe all items

// Connection and device platform
void Gamelogic_SocketClosed();
void Login_SocketConnectFailed();
void GameLogic_Network_Flow(int command, int length);
void Gamelogic_dealCmdInMainThread(const std::string& json);
void Gamelogic_keyKeyBoardReleaseCallBack(int key);          // a key was released, and the host hasn't closed a page
void Gamelogic_closePageByBackKey(const std::string& page);  // the back key has closed this page
void Gamelogic_ResumeCallBack();                             // the game is in the foreground again

// Pages and touches
void UI_PlayOpenAction(const zgame::Page& page, int openAction, double seconds, double delay, const Action& end);
void UI_ClosePageLayerAnimated(const zgame::Page& page, int closeAction, double seconds, const Action& end);
void UI_ExecuteClosePage(const zgame::Page& page);  // a page on the layer enZorderUI is closing
void UI_ExecuteSetOnTop(const zgame::Page& page);   // an open page has become the top page of the layer enZorderUI
// Writes the hour at which the page opens, almost invisibly, so that it can be read from a screenshot.
void UI_SetWater(const zgame::Page& page);
void Cinematic_Guide_TouchendCall(int tag, int touchEvent, const zgame::Node& sender);  // before the control's handler
void Hyperlinkcmd_Callback(const std::string& parameter);  // the player has tapped a link in a rich text

}  // extern "C"
