/*
 * Decides which commands the menu of a tile offers and whether each is possible at the moment.
 * TileMenu_Rows picks the rows of buttons from the kind of tile, its owner and the server where
 * the player is. TileMenu_Entry then gives one command its look, its count of free marches, its
 * costs and a refusal, if there is one. Rows don't depend on free marches, so a command can be
 * listed and still be refused. The checks in an entry run in a fixed order, because a later
 * refusal normally replaces an earlier one.
 */
#include "SceneMap/tile/TileFunctions.h"

#include <algorithm>
#include <cmath>

#include "Enum/AccountKey.h"
#include "Enum/DataFile.h"
#include "Enum/MainCity.h"
#include "Enum/Tile.h"
#include "SceneMap/moves/CityMoves.h"
#include "SceneMap/moves/Relocate.h"
#include "SceneMap/tile/MarchCommands.h"
#include "SceneMap/tile/TileQuestion.h"
#include "SeaPVP/Mainmenubar.h"
#include "core/City.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Session.h"
#include "core/Time.h"
#include "event/festival/Flower.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "outside/Union.h"
#include "protobuf/map2.pb.h"

using zgame::CWildMapBuilding;

namespace {
using Rows = std::vector<std::vector<int>>;
constexpr MenuLook kAttack{"LC_COMMON_ATK_Formation", "ui_button_Pop_Attack.png", true};

// Asks where the player is at present, which can differ from the home server and from the server
// in view.
bool LivesOn(int server) { return GetAccountData().GetLocationServerID() == server; }
// User 0 means nobody and must not match an account that has no ID yet.
bool IsMine(int64_t user) { return user > 0 && user == GetAccountData().GetPlayerUserID(); }

// Picks between teleporting and immigrating. A server viewed for revenge offers both. On the
// dragon battle's server, only a tile without an object gets the dragon move; land there falls
// back to immigration.
std::vector<int> Moves(const MapTarget& target) {
  if (!WorldBuilding_CheckIsImmigrantTeleportType()) return {MENUFUNC_Teleport};
  if (WorldBuilding_CheckIsCurrentViewRevengeServer()) return {MENUFUNC_Immigrate, MENUFUNC_Teleport};
  const bool dragon = !target.object && target.server == Util_GetDragonBattleServerID();
  return {dragon ? MENUFUNC_Dragon : MENUFUNC_Immigrate};
}

// The checks go from the most special place to the usual one, and the first match wins. No rows
// means that the tile has no commands, as with clouds and the restricted zone.
Rows Ground(const MapTarget& target) {
  if (LivesOn(Util_GetSeaBattleServerID())) return {{MENUFUNC_SeaPVPMove}};
  if (target.ground == enPlusMapGIDOlmpusCloudTile) return {};
  if (target.server == Util_GetTopBattleServerID()) {
    if (target.ground == enPlusMapGIDTopBattleRestrictedZone) return {};
    if (target.ground == enPlusMapGIDTopBattleHolyZone) return {{MENUFUNC_Detail, MENUFUNC_Teleport}};
    return {{MENUFUNC_Teleport}};
  }
  // Occupying is offered only after the battle servers with their own rules have been handled.
  if (WorldmapBuilding_CheckPosCanOccupy(target)) return {{MENUFUNC_Occupy, MENUFUNC_Teleport}};
  return {Moves(target)};
}

// The faith title can be challenged only between players of the same god and home server, while
// the player is on the target's server.
bool CanChallenge(const MapTarget& target) {
  const zgame::CAccountData& account = GetAccountData();
  return target.object.GetTile()->city().faithtitleid() > 0 && LivesOn(target.server) &&
         account.GetIntParam(Account::GodID) == target.object.GetGod() &&
         account.GetHomeServerID() == target.object.GetHomeServerID();
}

// The order matters. The sea battle comes first because it has its own commands even for the
// player's own ship. The player's own city comes before allies, since it would also pass the check
// for the same alliance.
Rows City(const MapTarget& target) {
  const CWildMapBuilding& city = target.object;
  const bool mine = IsMine(city.GetOwnderUserId());
  if (LivesOn(Util_GetSeaBattleServerID()))
    return mine ? Rows{{MENUFUNC_RandomTeleport}} : Rows{{MENUFUNC_Scout, MENUFUNC_Attack}};
  if (mine && EventFlower_CanTran())
    return {{MENUFUNC_LoveTeleport, MENUFUNC_RandomTeleport}, {MENUFUNC_Skin, MENUFUNC_Enter}};
  if (mine) return {{MENUFUNC_RandomTeleport, MENUFUNC_Skin, MENUFUNC_Enter}};
  if (Union_IsSameAlliance(city.GetAllianceId())) {
    std::vector<int> row = {MENUFUNC_PlayerInfo};
    // Sending resources needs a market in the player's city.
    if (GetBuildLevel(MainCity_Type_Market) > 0) row.push_back(MENUFUNC_ResTransport);
    // With troops of the player already in this city, recalling them takes the place of
    // reinforcing.
    row.push_back(city.GetTile()->city().mygrouplist().empty() ? MENUFUNC_ReinForce : MENUFUNC_RecallAll);
    return {row};
  }
  // Reached only for cities outside the alliance, so allies in the dragon battle keep the friendly
  // commands.
  if (LivesOn(Util_GetDragonBattleServerID())) return {{MENUFUNC_PlayerInfo, MENUFUNC_Scout}, {MENUFUNC_DragonAttack}};
  // Rallies need an alliance. Without one, the button is left out and the others are spread over
  // the rows differently.
  const bool allied = GetAccountData().GetPlayerAllianceID() > 0;
  if (CanChallenge(target))
    return allied ? Rows{{MENUFUNC_PlayerInfo, MENUFUNC_Rally, MENUFUNC_Scout}, {MENUFUNC_Attack, MENUFUNC_RobFaithTitle}}
                  : Rows{{MENUFUNC_PlayerInfo, MENUFUNC_RobFaithTitle}, {MENUFUNC_Scout, MENUFUNC_Attack}};
  return allied ? Rows{{MENUFUNC_PlayerInfo, MENUFUNC_Rally}, {MENUFUNC_Scout, MENUFUNC_Attack}}
                : Rows{{MENUFUNC_PlayerInfo, MENUFUNC_Scout, MENUFUNC_Attack}};
}

// Goes from free to own, hostile and allied tiles. Each case relies on the earlier ones having
// returned.
Rows Resource(const MapTarget& target) {
  const protocol::ProResTile& tile = target.object.GetTile()->res();
  if (tile.owner() <= 0) return {{MENUFUNC_Gather}};
  if (IsMine(tile.owner())) {
    // A tile can belong to the player with no group of theirs on it. Then there is nothing to
    // recall, and gathering is offered.
    if (tile.mygroupid() <= 0) return {{MENUFUNC_Gather}};
    const bool stronghold =
        LivesOn(Util_GetDragonBattleServerID()) && tile.level() > kUsualLevels && tile.restype() == TILE_BATTLE_STRONGHOLD;
    return stronghold ? Rows{{ENUFUNC_ReinForceMy, MENUFUNC_Recall}} : Rows{{MENUFUNC_Recall}};
  }
  if (!Union_IsSameAlliance(tile.ownerallianceid())) return {{MENUFUNC_PlayerInfo, MENUFUNC_Scout, MENUFUNC_Attack}};
  // The player's troops on an ally's tile can be recalled. If other groups are there, only the
  // player's details remain; an ally's tile without groups can be gathered from.
  if (tile.mygroupid() > 0) return {{MENUFUNC_PlayerInfo, MENUFUNC_Recall}};
  return tile.grouplen() > 0 ? Rows{{MENUFUNC_PlayerInfo}} : Rows{{MENUFUNC_PlayerInfo, MENUFUNC_Gather}};
}

// Shared by forts and by land with troops. Ownership is checked before the alliance, because the
// player's own troops would match both.
Rows Garrisoned(int64_t user, int alliance) {
  if (IsMine(user)) return {{MENUFUNC_Recall}};
  if (Union_IsSameAlliance(alliance)) return {{MENUFUNC_PlayerInfo}};
  return {{MENUFUNC_PlayerInfo, MENUFUNC_Scout, MENUFUNC_Attack}};
}

// Troops on the land decide the commands, whoever owns the land. Without troops it is treated much
// like free ground.
Rows Land(const MapTarget& target) {
  const protocol::ProLandTile& land = target.object.GetTile()->land();
  if (land.troopowner() > 0) return Garrisoned(land.troopowner(), land.troopalliance());
  std::vector<int> row =
      WorldmapBuilding_CheckPosCanOccupy(target) ? std::vector<int>{MENUFUNC_Occupy, MENUFUNC_Teleport} : Moves(target);
  // Puts the owner's details first, in front of the commands chosen above.
  if (TileMenu_Holder(target) > 0) row.insert(row.begin(), MENUFUNC_PlayerInfo);
  return {row};
}

int MarchesLeft() {
  if (!LivesOn(Util_GetSeaBattleServerID())) return std::max(Hero_GetCanMarchCount(), 0);
  // More marches can be out than the limit allows, so the result is cut off at 0: a limit of 2
  // with 3 marches gives 0, not -1.
  return std::max(WorldMap_GetSeaPVPMarchCnt() - Hero_GetMarchedCount(), 0);
}
// Scouts have their own count, separate from armies, and a different limit in the sea battle.
int ScoutsLeft() {
  const int most = LivesOn(Util_GetSeaBattleServerID()) ? WorldMap_GetSeaPVPMarchCnt() : Util_GetMaxMarchProgCnt();
  return std::max(most - Util_GetCurrentScoutCnt(), 0);
}

// Stores why a command isn't possible. kOtherServer has priority: the request of a march has no server ID.
void Refuse(MenuEntry& entry, int reason, bool grey) {
  // Any other reason is replaced by the newest one, so the most important check must come last.
  // Only kOtherServer stays once it is set, together with its grey look.
  if (entry.choice.refusal == kOtherServer) return;
  entry.choice.refusal = reason;
  entry.grey = grey;
}
void NeedMarch(MenuEntry& entry) {
  entry.count = MarchesLeft();
  // The button isn't greyed, as its count of 0 already shows the reason.
  if (!entry.count) Refuse(entry, kNoMarch, false);
}
void NeedScout(MenuEntry& entry) {
  // Scouting must be unlocked, except in the sea battle. Returning here leaves the count unset, so
  // no number of free scouts is shown.
  if (!GetAccountData().GetBooleanParam(Account::ScoutFlag) && !LivesOn(Util_GetSeaBattleServerID()))
    return Refuse(entry, kNotYet, true);
  entry.count = ScoutsLeft();
  if (!entry.count) Refuse(entry, kNoMarch, false);
}
void NeedRally(MenuEntry& entry) {
  if (!MarchesLeft()) Refuse(entry, kNoMarch, false);
  else if (union_GetMyRallyInfo()) Refuse(entry, kNotYet, false);
  // Comes last so that a missing alliance replaces the other two reasons: more free marches
  // wouldn't help a player without one.
  if (GetAccountData().GetPlayerAllianceID() <= 0) Refuse(entry, kNoAlliance, true);
}

// An attack on a much weaker or much stronger player also costs another item.
void NeedDragonItems(MenuEntry& entry, int64_t power) {
  constexpr int kItem = 18702, kOtherItem = 18703;
  const int64_t mine = GetAccountData().GetInt64Param(Account::Power);
  // The difference is counted in millions and rounded up, also below zero: 1.2 million more gives
  // 2, and 1.2 million less gives -1.
  const double millions = std::ceil(static_cast<double>(mine - power) / 1e6);
  // With 30 million against 10 million, the need is 10000 + 20 * 10 = 10200. The other way round
  // it is 9800. The result stays between 500 and 20000.
  const auto need = static_cast<int64_t>(std::clamp(10000 + millions * 10, 500.0, 20000.0));
  entry.choice.costs = {{kItem, need}};
  // The limit is five times the power. For a player with 10 million, a target with 60 million is
  // strong and one with 1 million is weak; exactly 50 million is neither. Dividing and multiplying
  // as doubles avoids integer overflow.
  const bool strong = power / 5.0 > mine, weak = power * 5.0 < mine;
  if (strong || weak) {
    const ItemList extra =
        GetItemList(GetGameData(DataFileGdConst, strong ? "Dragon_PVP_cost_2" : "Dragon_PVP_cost_3").GetChar("StrValue"));
    // The extra item goes to the front, so that the regular item stays last for
    // SetSingleButtonByFunctionIndex. If the constant holds no item, a count of 0 takes its place.
    entry.choice.costs.insert(entry.choice.costs.begin(), extra.empty() ? ItemCount{kOtherItem, 0} : extra.front());
  }
  // An earlier refusal stays. The costs are already stored by now, so the button shows them in
  // that case too.
  if (entry.choice.refusal) return;
  // The difference in strength is reported before a lack of items, so kItemsShort appears only for
  // targets of similar power.
  if (strong || weak) entry.choice.refusal = strong ? kStrongTarget : kWeakTarget;
  else if (Util_GetItemCount(kItem) < need) entry.choice.refusal = kItemsShort;
}

// Changes only how the command looks: MENUFUNC_Gather remains the function. In the dragon battle,
// an unowned tile held by rebels is attacked and a tile of a higher level is reinforced, so the
// rebels must be checked first.
MenuLook GatherLook(const MapTarget& target) {
  const protocol::ProResTile& tile = target.object.GetTile()->res();
  if (LivesOn(Util_GetDragonBattleServerID()) && tile.restype() != TILE_BATTLE_STAGE) {
    if (tile.owner() <= 0 && target.object.GetInRebelState()) return kAttack;
    if (tile.level() > kUsualLevels) return {"LC_QUEST_Quest_brief_782", "ui_button_Pop_Reinforce.png"};
  }
  return {"LC_MAP_Ui_button21", "ui_button_Pop_Gather.png"};
}

std::string_view TeleportCaption(const MapTarget& target) {
  // The special caption is for entering the top battle from another server. Moves within it use
  // the usual one.
  const bool toBattle = target.server == Util_GetTopBattleServerID() && !LivesOn(target.server);
  return toBattle ? "LC_TopBattlefield_TopBattleTeleport" : "LC_MAP_Ui_button6";
}

// A function without an entry gets an empty look rather than a failure.
MenuLook LookOf(int function, const MapTarget& target) {
  switch (function) {
    case MENUFUNC_Scout: return {"LC_COMMON_Scout", "ui_button_Pop_Scout.png", true};
    case MENUFUNC_Occupy: return {"LC_MAP_Ui_button5", "ui_button_Pop_Occupy.png"};
    case MENUFUNC_Attack:
    case MENUFUNC_DragonAttack: return kAttack;
    case MENUFUNC_Teleport: return {TeleportCaption(target), "ui_button_Pop_Teleport.png"};
    case MENUFUNC_Dragon: return {"LC_MAP_Ui_button6", "ui_button_Pop_Teleport.png"};
    case MENUFUNC_Rally: return {"LC_COMMON_Rally", "ui_button_Pop_Rally.png", true};
    case MENUFUNC_ReinForce: return {"LC_COMMON_Reinforce", "ui_button_Pop_Reinforce.png"};
    case MENUFUNC_Gather: return GatherLook(target);
    case MENUFUNC_Recall:
    case MENUFUNC_RecallAll: return {"LC_COMMON_Recall", "ui_button_Pop_Recall.png"};
    case MENUFUNC_Enter: return {"LC_MAP_Ui_button19", "ui_button_Pop_Enter.png"};
    case MENUFUNC_Skin: return {"LC_STORE_ITM_SKIN_TITLE", "ui_button_Skinchange.png"};
    case MENUFUNC_ResTransport: return {"LC_COMMON_Transport_Title", "ui_button_transport.png"};
    case MENUFUNC_RobFaithTitle: return {"LC_COMMON_GodFaith_Battle_Button1", "ui_button_FaithAttack.png"};
    case MENUFUNC_RandomTeleport: return {"LC_STORE_ITM_SPE_4", "ui_button_Randomport.png"};
    case MENUFUNC_Detail: return {"LC_OTHER_Details_Button", "ui_button_info.png"};
    case MENUFUNC_PlayerInfo: return {"LC_COMMON_PlayerInfo_OwnDetails"};
    case MENUFUNC_LoveTeleport: return {"LC_MAP_Flower_Vote_Titl_Trans_4", "ui_button_LovePort.png"};
    case MENUFUNC_Immigrate: return {"LC_MAP_Immigrant_tittle", "ui_button_immigrant.png"};
    case MENUFUNC_SeaPVPMove: return {"LC_ALLIANCE_Alliance_Move_button"};
    case ENUFUNC_ReinForceMy: return {"LC_COMMON_garrison_troops_1", "ui_button_Pop_Reinforce.png"};
    default: return {};
  }
}
}  // namespace

// Returns 0 without an object. Troops on the tile win over its owner, so TileMenu_Entry addresses
// the user who is actually there. Cities and camps have no such troops here and fall through to
// the owner.
int64_t TileMenu_Holder(const MapTarget& target) {
  if (!target.object) return 0;
  const protocol::ProTile& tile = *target.object.GetTile();
  int64_t troopOwner = 0;
  if (target.kind == enActorType_WildResBuilding) troopOwner = tile.res().owner();
  else if (target.kind == enActorType_WildLandBuilding) troopOwner = tile.land().troopowner();
  else if (target.kind == enActorType_WildFortBuilding) troopOwner = tile.fort().garrisonuserid();
  return troopOwner > 0 ? troopOwner : target.object.GetOwnderUserId();
}

std::vector<std::vector<int>> TileMenu_Rows(const MapTarget& target) {
  // A kind other than empty ground without an object gives no commands, since the functions below
  // read the object's data.
  if (!target.object) return target.kind == enActorType_None ? Ground(target) : Rows{};
  const protocol::ProFortTile& fort = target.object.GetTile()->fort();
  switch (target.kind) {
    case enActorType_WildCityBuilding: return City(target);
    case enActorType_WildResBuilding: return Resource(target);
    case enActorType_WildLandBuilding: return Land(target);
    case enActorType_WildFortBuilding: return Garrisoned(fort.garrisonuserid(), fort.garrisonallianceid());
    case enActorType_WildGroupWarrior: return {{MENUFUNC_Scout, MENUFUNC_Rally}};
    default: return {};
  }
}

// Expects a target that suits the function, as TileMenu_Rows provides. Commands without a case
// need no check and keep the entry's defaults.
MenuEntry TileMenu_Entry(int function, const MapTarget& target) {
  MenuEntry entry;
  entry.look = LookOf(function, target);
  entry.choice.userID = TileMenu_Holder(target);
  // Must be called before the other checks, so that kOtherServer is set when Refuse is asked to
  // replace it.
  const auto needsHome = [&] {
    if (!LivesOn(target.server)) Refuse(entry, kOtherServer, true);
  };
  switch (function) {
    // The comma runs the two calls from left to right, which keeps this order.
    case MENUFUNC_Scout: needsHome(), NeedScout(entry); break;
    case MENUFUNC_Rally: needsHome(), NeedRally(entry); break;
    case MENUFUNC_ResTransport:
    case MENUFUNC_RobFaithTitle: needsHome(); break;
    case MENUFUNC_Occupy:
    case MENUFUNC_Attack:
    case MENUFUNC_ReinForce:
    case MENUFUNC_Gather:
    case ENUFUNC_ReinForceMy: needsHome(), NeedMarch(entry); break;
    case MENUFUNC_SeaPVPMove:
      // The move is only greyed and gets no refusal here. It needs a battle that has begun and a
      // pause that is over.
      entry.grey = !Event_SeaPVP_Mainmenubar_IsFightBegin() || m_SeaPVPMoveCD > GetCurrServerTime();
      break;
    case MENUFUNC_DragonAttack:
      needsHome(), NeedMarch(entry);
      // Follows NeedMarch, so a missing march is reported before strength or items.
      NeedDragonItems(entry, target.object.GetTile()->city().power());
      break;
  }
  if (!Util_IsOnSeaBattleServer()) return entry;
  // Before the battle begins, ships can move to a random place. They can only scout and attack once it has begun.
  const bool fights = Event_SeaPVP_Mainmenubar_IsFightBegin();
  // Runs last and overwrites the grey state from the checks above. The count and the refusal stay.
  if (function == MENUFUNC_Scout || function == MENUFUNC_Attack) entry.grey = !fights;
  if (function == MENUFUNC_RandomTeleport) entry.grey = fights;
  return entry;
}

int WorldMap_GetSeaPVPMarchCnt() { return GetConstInt("SeaMarching_Queue", 2); }
