/*
 * Answers the game's requests about the map and manages the tiles that differ from the original
 * one. The handlers build their answers from TileAt or SeenTile, and most of them change nothing.
 * Changes come in through ChangeTile: it stores the new tile in `changed`, plans its return in
 * `regrow` and has ShowTile send it to the players. Regrow, registered for each frame, later takes
 * such a tile out of both maps again. A change that bypasses ChangeTile has to call ShowTile
 * itself, as Regrow does, or the players keep seeing the old tile.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/Login.h"
#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "host/MapManager.h"
#include "practice/Altar.h"
#include "practice/Bonuses.h"
#include "practice/Groups.h"
#include "practice/Kingdom.h"
#include "practice/Marches.h"
#include "practice/Moves.h"
#include "practice/Session.h"
#include "practice/Sides.h"
#include "practice/TopBattle.h"
#include "practice/events/Events.h"
#include "protobuf/map.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/temple3.pb.h"

namespace practice {
namespace {
using protocol::ProTile;
using zgame::Tile;

constexpr int kSight = 16;                     // in tiles, to each side
constexpr int64_t kMonsterStays = 86'400'000;  // in ms, for the countdown in the game; the monster doesn't really leave

// Returns the tiles around a position, except empty ones. (-1, -1) means the player's city.
protocol::GridInfo MapOf(const Session& session, int server, const protocol::TilePos& asked) {
  const protocol::UserInfo& user = session.role->user;
  // Only x is tested, so a negative x selects the city whatever y is.
  const bool isOwnCity = asked.xpos() < 0;
  const Tile middle{isOwnCity ? user.xpos() : asked.xpos(), isOwnCity ? user.ypos() : asked.ypos()};
  const int last = zgame::CMapManager::GetInstance().GetMapSize() - 1;
  protocol::GridInfo grid;
  // The view is a square of 33 by 33 tiles (16 + 1 + 16) that is cut off at the edges of the map.
  // Around (5, 300) on a large map, x runs from 0 to 21 and y from 284 to 316.
  for (int y = std::max(0, middle.y - kSight); y <= std::min(last, middle.y + kSight); ++y) {
    for (int x = std::max(0, middle.x - kSight); x <= std::min(last, middle.x + kSight); ++x) {
      const ProTile tile = SeenTile(session, server, {x, y});
      if (tile.tiletype()) *grid.add_tilelist() = tile;
    }
  }
  return grid;
}

void SendView(Session& session, const protocol::GridViewReq& request) {
  session.Send(GRID_INFO_NTF, MapOf(session, ServerOf(session), request.pos()));
  // MapOf fills in tiles only, so the fights in progress follow in messages of their own.
  SendFights(session);
}

// Shows the map of the kingdom that the request names, which needn't be the one where the player
// is. A server ID of 0 gets no answer. A negative x still means the coordinates of the player's
// own city, applied to the other map.
void SendGuestView(Session& session, const protocol::ServerGridPos& request) {
  if (!request.serverid()) return;
  protocol::ServerGridInfo view;
  view.set_serverid(request.serverid());
  *view.mutable_grid() = MapOf(session, request.serverid(), request.pos());
  session.Send(GUEST_GRID_INFO_NTF, view);
}

// Switching stores nothing in the session: the answer repeats the requested ID, and the tiles come
// later through SendGuestView, whose request names the server again.
void SwitchView(Session& session, const protocol::SwitchServerInfo& request) {
  protocol::SwitchResult result;
  result.set_desserverid(request.serverid());
  session.Send(GUEST_SWITCH_SERVER_VIEW_ACK, result);
  SendRoyalCity(session, request.serverid());
}

// Returns the temples of a map and who holds them.
protocol::SimpleUserTempleList TemplesOf(const Session& session, int server) {
  protocol::SimpleUserTempleList temples;
  constexpr int kMost = 10;
  for (int id = 1; id <= kMost; ++id) {
    const Tile at = PlaceOfTemple(server, id);
    // A default Tile means that this server has no temple with this ID. The loop goes on after
    // such a gap, so the IDs needn't be consecutive.
    if (at == Tile()) continue;
    const ProTile tile = TileAt(session.practice.world, server, at);
    protocol::SimpleTempleTile& entry = *temples.add_templelist();
    entry.set_misc(tile.common().misc());
    entry.set_allianceownerid(tile.common().owner());
    entry.set_allianceserverid(tile.common().ownerhomeserverid());
    // UserOf returns an entry with nothing but the ID if it doesn't know the owner, so the icon
    // then keeps its default 0.
    entry.set_allianceownericon(UserOf(session.practice.world, tile.common().owner()).icon());
    entry.mutable_alliance()->set_allianceid(tile.common().allianceid());
    entry.mutable_alliance()->set_abbr(tile.temple().allianceabbr());
    // Despite its name, ownername holds the name of the alliance. HoldTemple stores it there, and
    // puts the player's name into occupiername.
    entry.mutable_alliance()->set_name(tile.temple().ownername());
    entry.set_topbattletempleownername(tile.temple().occupiername());
    entry.set_topbattletempleownerserverid(tile.temple().occupierhomeserverid());
    entry.set_topbattletemplestatus(tile.temple().topbattletemplestatus());
  }
  return temples;
}
void SendTemples(Session& session) { session.Send(GET_SIMPLE_TEMPLE_LIST_ACK, TemplesOf(session, ServerOf(session))); }
void SendGuestTemples(Session& session, const protocol::GuestGetSimpleTempleListReq& request) {
  protocol::GuestGetSimpleTempleListAck answer;
  answer.set_guestviewserverid(request.serverid());
  answer.set_cltfunc(request.cltfunc());
  *answer.mutable_templelist() = TemplesOf(session, request.serverid()).templelist();
  session.Send(GUEST_GET_SIMPLE_TEMPLE_LIST_ACK, answer);
}

// Going back to the city gets no answer. It clears the role's isNew flag, and doing so again
// changes nothing.
void LeaveMap(Session& session) { session.role->isNew = false; }

void DescribeBuilding(protocol::RebelTileDetail& details) {
  details.set_rebeltype(REBEL_BUILDING);
  protocol::RebelBuildInfo& building = *details.mutable_buildinfo();
  building.add_needresource()->set_type(RES_WOOD);
  building.set_maxpoint(100'000);
  building.set_curpoint(building.maxpoint());  // full, because no page can send resources there
  // The rewards are fixed: item 201 once at 5000 points, item 202 twice at 10,000 and item 203
  // three times at 15,000. With 100,000 points the building is past all three.
  for (const int step : {1, 2, 3}) {
    protocol::RebelBuildReward& reward = *building.add_reward();
    reward.set_point(step * 5000);
    protocol::ProItemInfo& item = *reward.add_items();
    item.set_id(200 + step);
    item.set_amount(step);
  }
}

void DescribeAltar(protocol::RebelTileDetail& details) {
  protocol::AltarDetail& altar = *details.mutable_altarinfo();
  altar.mutable_pos()->set_xpos(kAltar.x);
  altar.mutable_pos()->set_ypos(kAltar.y);
  altar.set_restype(RES_WOOD);
  altar.set_needrestotal(10'000);
  altar.set_sendresnum(6500);
  altar.set_endtimestampms(DayOf(zgame::ServerTime()) + kDay);
}

// The order of the tests matters: ismonster() wins over the state. Buildings and altars without
// that flag count as normal here, and DescribeBuilding corrects the type for buildings afterwards.
int KindOf(const protocol::ProRebelTile& monster) {
  if (monster.ismonster()) return REBEL_NEW_MONSTER;
  return monster.stat() == BARBARIAN_REBEL ? REBEL_BARBARIAN : REBEL_NORMAL;
}
// Fills in what doesn't depend on who asks. SendDetails adds the march time, which does.
void Describe(const World& world, const protocol::ProRebelTile& monster, protocol::RebelTileDetail& details) {
  details.set_cfgid(monster.cfgid());
  details.set_level(monster.level());
  details.set_rebeltype(KindOf(monster));
  details.set_stat(monster.stat());
  details.set_power(PowerOfMonster(monster.level()));
  // Time is divided into periods of 24 hours, counted from eventsSince. If that was 30 hours ago,
  // 30 % 24 = 6, so the monster appeared 6 hours ago and has 18 hours left. Nothing is stored per
  // monster, and opening the page again doesn't restart the countdown.
  const int64_t now = zgame::ServerTime(), appeared = now - (now - world.eventsSince) % kMonsterStays;
  details.set_appeartime(appeared);
  details.set_disappeartime(appeared + kMonsterStays);
  details.set_canattack(REBEL_CAN_BE_ATTACK);
  details.set_maxrepeatattackcount(5);
  details.set_optype(monster.optype());  // for floating objects in the sea battle
  details.set_boxid(monster.boxid());
  // This has to come after set_rebeltype() above, because DescribeBuilding replaces the type.
  if (monster.stat() == BUILDING_REBEL) DescribeBuilding(details);
  if (monster.stat() == MAP_LAND_REBEL) DescribeAltar(details);
}

// The stored tile keeps its full amount while an army gathers, and TakeHarvest lowers it when the
// army leaves. Until then, the page has to subtract the running harvest. Marches that don't gather
// add 0, because their workSince is 0.
int GatheredAt(const Session& session, Tile at, const ProTile& tile) {
  int gathered = 0;
  for (const auto& [id, march] : session.practice.world.maps.marches)
    if (march.server == ServerOf(session) && march.to() == at) gathered += GatheredBy(march, tile);
  return gathered;
}

void SendDetails(Session& session, const protocol::TilePos& request) {
  const ProTile tile = TileAt(session.practice.world, ServerOf(session), {request.xpos(), request.ypos()});
  protocol::TileDetailInfo details;
  *details.mutable_pos() = request;
  details.set_tiletype(tile.tiletype());
  const protocol::UserInfo& user = session.role->user;
  if (tile.has_rebel()) {  // a monster also covers the resource that it guards
    details.set_tiletype(TILE_REBEL);
    Describe(session.practice.world, tile.rebel(), *details.mutable_rebel());
    // This time is computed without heroes, while Walk passes those of the army, so the real march
    // can take a different time.
    details.mutable_rebel()->set_costms(
        MarchTime(session.practice.world, *session.role, {user.xpos(), user.ypos()}, {request.xpos(), request.ypos()}));
  }
  if (tile.has_temple() && MonsterOn(tile)) {
    details.mutable_temple()->set_cfgid(MonsterOn(tile));
    details.mutable_temple()->set_level(GetGameData(DataFileTypePVEEnemy, MonsterOn(tile)).GetInt("Level"));
  }
  if (tile.has_res())
    details.mutable_res()->set_cnt(tile.res().cnt() - GatheredAt(session, {request.xpos(), request.ypos()}, tile));
  if (tile.has_city()) {
    details.mutable_city()->set_userid(tile.common().owner());
    details.mutable_city()->set_name(tile.city().ownername());
  }
  session.Send(TILE_INFO_ACK, details);
}

void SendTroops(Session& session, const protocol::TilePos& request) {
  protocol::ResTroopsList troops;
  *troops.mutable_pos() = request;
  for (const auto& [id, march] : session.practice.world.maps.marches) {
    // An army that walks has a workUntil of 0, so this leaves the armies that are at work,
    // fighting or stationed on the tile.
    if (!march.workUntil || march.server != ServerOf(session) || march.to() != Tile{request.xpos(), request.ypos()})
      continue;
    protocol::ResTroop& troop = *troops.add_troops();
    troop.set_maptroopid(id);
    troop.set_userid(march.news.simplemarch().userid());
    troop.set_name(march.news.name());
    troop.set_icon(march.news.icon());
    troop.set_trooptotalcnt(SoldiersIn(march.news.armylist()));
  }
  session.Send(GET_RES_TROOPS_ACK, troops);
}

// Each requested ID gets an entry, even an unknown one, which then has no name. SendLooks, by
// contrast, leaves those out.
void SendUsers(Session& session, const protocol::GetSimpleUserList& request) {
  protocol::SimpleUserList users;
  for (const int64_t id : request.users()) {
    protocol::SimpleUserInfo& user = *users.add_list() = UserOf(session.practice.world, id);
    // Computer players belong to every kingdom. The game keeps this entry when it shows another map, so it gets the player's
    // home kingdom.
    if (!user.homeserverid()) user.set_homeserverid(session.role->user.homeserverid());
  }
  session.Send(REQUEST_SIMPLEUSER_LIST_ACK, users);
}

// Sends the current names and icons of players, and where they live. A request for the lover names no player.
void SendLooks(Session& session, const protocol::BatchSyncUserShowInfoReq& request) {
  if (request.type() == SYNC_LOVER_RELOCATE_TARGET_INFO) return FindLover(session);
  const World& world = session.practice.world;
  protocol::BatchSyncUserShowInfoAck looks;
  looks.set_type(request.type());
  for (const int64_t id : request.requidlist()) {
    const protocol::SimpleUserInfo user = UserOf(world, id);
    // An unknown ID must not get further, because HomeOf would place it in the king's city.
    if (user.name().empty()) continue;
    protocol::UserShowInfo& look = *looks.add_infoes();
    look.set_uid(id);
    look.set_name(user.name());
    look.set_abbr(user.abbr());
    look.set_icon(user.icon());
    *look.mutable_pos() = HomeOf(world, id);
  }
  session.Send(BATCH_SYNC_USER_SHOW_INFO_ACK, looks);
}

void SendAlliances(Session& session, const protocol::GetSimpleAllianceList& request) {
  protocol::SimpleAllianceList alliances;
  for (const int id : request.list()) *alliances.add_list() = AllianceOf(id);
  session.Send(REQUEST_SIMPLE_ALLIANCE_LIST_ACK, alliances);
}
}  // namespace

// Computer players are looked up first, so an ID of theirs hides a role with the same ID. Their
// homeserverid stays 0, which SendUsers uses to fill in a kingdom. An unknown ID isn't an error:
// the caller gets an entry without a name.
protocol::SimpleUserInfo UserOf(const World& world, int64_t id) {
  protocol::SimpleUserInfo entry;
  entry.set_userid(id);
  if (const Lord* lord = LordOf(id)) {
    entry.set_name(lord->name);
    entry.set_abbr(lord->abbreviation);
    entry.set_allianceid(lord->alliance);
    entry.set_power(lord->power);
    entry.set_icon(lord->icon);
    return entry;
  }
  const auto role = world.roles.find(id);
  if (role == world.roles.end()) return entry;
  const protocol::UserInfo& user = role->second.user;
  entry.set_name(user.name());
  entry.set_abbr(user.alliance().abbr());
  entry.set_allianceid(user.alliance().allianceid());
  entry.set_power(user.power());
  entry.set_icon(user.icon());
  entry.set_homeserverid(user.homeserverid());
  return entry;
}

bool IsOnMap(Tile tile) {
  const int size = zgame::CMapManager::GetInstance().GetMapSize();
  return tile.x >= 0 && tile.y >= 0 && tile.x < size && tile.y < size;
}

// Positions outside the map are refused before their tile is read.
bool IsFree(const World& world, const protocol::UserInfo& user, int server, Tile tile) {
  if (!IsOnMap(tile)) return false;
  const ProTile there = TileAt(world, server, tile);
  // Land needs its own test, because its type isn't 0 and it would fail the test below even
  // without an owner.
  if (there.tiletype() == TILE_LAND) return !there.common().owner() || IsOurs(user, there.common());
  return !there.tiletype();
}
// Searches growing squares around the wanted tile: first the tile itself, then 3 by 3, then 5 by
// 5. The inner tiles are tested again, but they have already failed. Distance is therefore the
// larger one of the x and y differences: with both free, (-2, -2) is found before (2, 0). The
// search ends only at a free tile, so the map must have one.
Tile FreeTileNear(const World& world, const protocol::UserInfo& user, int server, Tile wanted) {
  for (int around = 0;; ++around)
    for (int y = -around; y <= around; ++y)
      for (int x = -around; x <= around; ++x)
        if (const Tile tile{wanted.x + x, wanted.y + y}; IsFree(world, user, server, tile)) return tile;
}

protocol::TilePos HomeOf(const World& world, int64_t id) {
  protocol::TilePos home;
  const auto role = world.roles.find(id);
  const bool plays = role != world.roles.end();
  // This is the server where the city stands now, which can differ from the player's home kingdom.
  home.set_serverid(plays ? role->second.user.locationserverid() : World::kServers[1]);
  home.set_xpos(plays ? role->second.user.xpos() : kKingsCity.x);
  home.set_ypos(plays ? role->second.user.ypos() : kKingsCity.y);
  return home;
}

// The type and the owner aren't copied and become 0, so IsFree accepts the tile. The `misc` value
// has to survive, because it contains the packed position.
ProTile Emptied(const ProTile& tile) {
  ProTile empty;
  empty.mutable_common()->set_misc(tile.common().misc());
  if (tile.has_land()) *empty.mutable_land() = tile.land();
  return empty;
}

void ChangeTile(Practice& practice, int server, Tile at, const ProTile& tile) {
  constexpr int64_t kRegrows = 600'000;
  Maps& maps = practice.world.maps;
  maps.changed[{server, at}] = tile;
  // An earlier time must go first. Otherwise a tile that a player has just taken would be restored
  // under him. A tile without an owner gets a new term of 10 minutes, counted from this change.
  maps.regrow.erase({server, at});
  // On the map of the top battle, a ball doesn't return to the tile where it was kicked away.
  const bool grows = server != kTopBattleServer;
  if (!tile.common().owner() && grows) maps.regrow[{server, at}] = zgame::ServerTime() + kRegrows;
  ShowTile(practice, server, at);
}

// Sends a tile to all players. The owners of temples are sent first, because the game needs them to draw the temple.
void ShowTile(Practice& practice, int server, Tile at) {
  protocol::TileUpdateInfo update;
  update.set_serverid(server);
  for (const std::shared_ptr<Session>& player : practice.sessions()) {
    if (!player->role) continue;
    // SeenTile can differ from player to player, so the tile is filled in anew for each one, and
    // only the server ID is shared.
    const ProTile& tile = *update.mutable_tile() = SeenTile(*player, server, at);
    // SendTemples lists the temples of the map where the player is, so it would be of no use for a
    // tile on another one.
    if (tile.has_temple() && ServerOf(*player) == server) {
      SendTemples(*player);
      SendBonuses(*player);
    }
    player->Send(TILE_UPDATE_NTF, update);
    if (at == kRoyalTile) SendRoyalCity(*player, server);
  }
}

// Restores a tile whose monster or resource is gone. It waits while a city is there or a march is on its way.
static void Regrow(Session& session) {
  Maps& maps = session.practice.world.maps;
  const int64_t now = zgame::ServerTime();
  // A call restores one tile at most, and the others that are due wait for later calls. The map is
  // sorted by server and position, so the first one found needn't be the oldest.
  const auto due = std::ranges::find_if(maps.regrow, [=](const auto& entry) { return entry.second <= now; });
  if (due == maps.regrow.end()) return;
  constexpr int64_t kLater = 60'000;
  // This must be a copy, because the entry with the key is erased below while both values are
  // still needed.
  const auto [server, at] = due->first;
  const bool awaited = std::ranges::any_of(
      maps.marches, [&](const auto& entry) { return entry.second.server == server && entry.second.to() == at; });
  if (awaited || TileAt(session.practice.world, server, at).has_city()) {
    // The delay also lets the other tiles have their turn: without it, the search would stop at
    // this same entry each time.
    due->second = now + kLater;
    return;
  }
  maps.regrow.erase(due);
  // Without an entry in `changed`, the original tile counts again. ChangeTile would be wrong here,
  // as it would store the tile as a change and plan another return.
  maps.changed.erase({server, at});
  ShowTile(session.practice, server, at);
}

// Ties each command to its handler. The handler's second parameter is the message that it expects;
// SendTemples and LeaveMap need none.
ANSWERS(Map) {
  answers.everyFrame.push_back(&Regrow);
  answers.Add(GRID_VIEW_REQ, &SendView);
  answers.Add(GET_SIMPLE_TEMPLE_LIST_REQ, &SendTemples);
  answers.Add(GUEST_GET_SIMPLE_TEMPLE_LIST_REQ, &SendGuestTemples);
  answers.Add(GUEST_GRID_VIEW_REQ, &SendGuestView);
  answers.Add(GUEST_SWITCH_SERVER_VIEW_REQ, &SwitchView);
  answers.Add(GOBACK_CITY_REQ, &LeaveMap);
  answers.Add(TILE_INFO_REQ, &SendDetails);
  answers.Add(GET_RES_TROOPS_REQ, &SendTroops);
  answers.Add(REQUEST_SIMPLEUSER_LIST_REQ, &SendUsers);
  answers.Add(BATCH_SYNC_USER_SHOW_INFO_REQ, &SendLooks);
  answers.Add(REQUEST_SIMPLE_ALLIANCE_LIST_REQ, &SendAlliances);
}

}  // namespace practice
