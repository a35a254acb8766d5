// The tiles of the world maps. Where a player's city was founded, many objects surround it, so that the player has something
// to do. Elsewhere there are few.
#include <span>

#include "Enum/Monster.h"
#include "Enum/Tile.h"
#include "host/ZGUtils.h"
#include "practice/Altar.h"
#include "practice/Fights.h"
#include "practice/Kingdom.h"
#include "practice/Leaders.h"
#include "practice/Sea.h"
#include "practice/Skins.h"
#include "practice/TopBattle.h"

namespace practice {

// The order matters: Place::lord holds indexes into this array, and SetTempleOwner uses the ids of
// temples 1 and 2 as indexes too.
const Lord kLords[3] = {
    {900, "Nestor", "PRC", 1, 3, 4, 8800}, {901, "Diomedes", "ARG", 2, 2, 7, 6100}, {902, "Ajax", "SAL", 3, 1, 9, 4300}};
const Lord kKing{950, "Alexander", "TTN", 4, 1, 1, 52000};

namespace {
using protocol::ProTile;
using zgame::Tile;

// One past the last index of kLords, so that MakeTile can tell the king from the others. If kLords
// grows, this value has to move as well.
constexpr int kOfKing = 3;
// An object on the map, placed relative to some center. Type 0 makes an empty tile. MakeTile reads
// the lord of a TILE_FORT or TILE_CITY without a check, so places of these types must name one.
struct Place {
  int dx, dy, type, level = 1;
  int lord = -1;    // index in kLords, or kOfKing; -1 for nobody
  int monster = 0;  // its kind (REBEL_...); 0 for none
  int state = 0;    // a special monster (..._REBEL); 0 for a normal one
};
// PlaceAround takes the first entry with a matching offset, so a second entry at the same offset
// would never show. For example, {-1, -3, TILE_FARM, 4, 1} is a farm of level 4, one tile left of
// the center and three below it in y, held by kLords[1].
constexpr Place kAround[] = {
    {2, 1, TILE_FARM},
    {-2, 1, TILE_LOGGINGCAMP, 2},
    {1, -2, TILE_MINECAMP, 3},
    {3, -1, TILE_THEATRE, 2},
    {-3, -2, TILE_DIAMOND_MINE},
    {-1, -3, TILE_FARM, 4, 1},
    {0, 3, TILE_LOGGINGCAMP, 5, -1, REBEL_NORMAL},
    {2, 3, TILE_REBEL, 1, -1, REBEL_NEW_MONSTER},
    {-2, 3, TILE_REBEL, 2, -1, REBEL_NEW_MONSTER},
    {-4, -1, TILE_REBEL, 3, -1, REBEL_NEW_MONSTER},
    {4, 2, TILE_REBEL, 4, -1, REBEL_BARBARIAN},
    {-5, 3, TILE_REBEL, 20, -1, REBEL_NEW_MONSTER, XUEXISI_REBEL},
    {5, 4, TILE_REBEL, 21, -1, REBEL_BUILDING, BUILDING_REBEL},
    {-4, 2, TILE_CITY, 8, 0},
    {4, -3, TILE_CITY, 6, 1},
    {3, 5, TILE_CITY, 4, 2},
    {-2, -4, TILE_FORT, 1, 1},
    {0, 1, TILE_LAND},
    {5, -3, TILE_LAND, 1, 1},
};
constexpr Tile kSettlement{kRoyalCity + 12, kRoyalCity};  // the center of more such objects, near each royal city
constexpr int kTilesPerObject = 23;                       // away from cities and the royal city
// Added to the level to get the monster's cfgid, so level 5 gives 105.
constexpr int kFirstMonster = 100;

// The position and the god share the field misc, so both are packed again at each change of owner.
// User 0 means nobody, which MonsterOn relies on for temples.
void SetOwner(ProTile& tile, Tile at, int64_t user, int alliance, int server, int god) {
  protocol::TileCommInfo& common = *tile.mutable_common();
  common.set_misc(zgame::PackTile(at, god));
  common.set_owner(user);
  common.set_allianceid(alliance);
  common.set_ownerhomeserverid(server);
}

void AddMonster(ProTile& tile, Tile at, int level, int kind, int state) {
  protocol::ProRebelTile& rebel = *tile.mutable_rebel();
  rebel.set_cfgid(kFirstMonster + level);
  // Derived from the position, so the same tile gives the same id each time it is built: x 12 and
  // y 34 give 12034. Ids stay distinct as long as y is below 1000.
  rebel.set_rebelid(at.x * 1000 + at.y);
  rebel.set_level(level);
  if (state == MONSTER_REBEL) {  // the boss has already lost a part of its life
    rebel.set_curhp(64);
    rebel.set_maxhp(100);
  }
  rebel.set_ismonster(kind == REBEL_NEW_MONSTER);
  // A barbarian gets its own stat, whatever state the caller passed. Other kinds keep the state.
  rebel.set_stat(kind == REBEL_BARBARIAN ? BARBARIAN_REBEL : state);
}

// Copies the owner from the common part of the tile, so SetOwner has to run first. Otherwise the
// city would belong to nobody.
void FillCity(ProTile& tile, const std::string& name, const std::string& alliance, int level, int icon, int64_t power) {
  protocol::ProCityTile& city = *tile.mutable_city();
  city.set_ownername(name);
  city.set_allianceabbr(alliance);
  city.set_level(level);
  city.set_icon(icon);
  city.set_power(power);
  city.set_owner(tile.common().owner());
  city.set_allianceid(tile.common().allianceid());
  city.set_ownerhomeserverid(tile.common().ownerhomeserverid());
  city.set_cityendure(1000);
  city.set_maxcityendure(1000);
}

void SetGarrison(protocol::ProFortTile& fort, const Lord& lord) {
  fort.set_garrisonuserid(lord.id);
  fort.set_garrisonallianceid(lord.alliance);
  fort.set_garrisongod(lord.god);
  fort.set_garrisonerpower(lord.power / 4);
}

// Builds a tile in layers: first without an owner, then with the lord's data if the place names
// one, then with the parts that its type needs. Pass home only for objects around that player's
// first city; it matters only for land without a lord.
ProTile MakeTile(Tile at, int server, const Place& place, const Role* home) {
  ProTile tile;
  tile.set_tiletype(place.type);
  SetOwner(tile, at, 0, 0, 0, 0);
  const Lord* lord = place.lord < 0 ? nullptr : place.lord == kOfKing ? &kKing : &kLords[place.lord];
  if (lord) SetOwner(tile, at, lord->id, lord->alliance, server, lord->god);
  if (place.type == TILE_LAND) {
    // Land that no lord holds belongs to the player who started here. Around kSettlement, home is
    // null and such land stays free.
    if (!lord && home) SetOwner(tile, at, home->user.id(), home->user.alliance().allianceid(), server, home->god);
    tile.mutable_land();
  }
  if (place.type == TILE_FORT) SetGarrison(*tile.mutable_fort(), *lord);
  if (place.type == TILE_CITY) FillCity(tile, lord->name, lord->abbreviation, place.level, lord->icon, lord->power);
  if (place.monster) AddMonster(tile, at, place.level, place.monster, place.state);
  // Only types from 1 to TILE_ITEM carry a resource. Empty tiles and the types above are complete
  // by now.
  if (!place.type || place.type > TILE_ITEM) return tile;
  protocol::ProResTile& resource = *tile.mutable_res();
  resource.set_restype(place.type);
  resource.set_level(place.level);
  // A place of level 3 holds 3 * 1000 = 3000, but a diamond mine of level 1 holds just 5.
  resource.set_cnt(place.level * (place.type == TILE_DIAMOND_MINE ? 5 : 1000));
  resource.set_maxcnt(resource.cnt());
  if (lord) resource.set_owner(lord->id);
  if (lord) resource.set_ownerallianceid(lord->alliance);
  return tile;
}

const Place* PlaceAround(Tile city, Tile at) {
  const auto found = std::find_if(std::begin(kAround), std::end(kAround), [=](const Place& place) {
    return city.x + place.dx == at.x && city.y + place.dy == at.y;
  });
  return found == std::end(kAround) ? nullptr : found;
}

// Decides what lies on a tile from its position alone, so nothing has to be stored and each call
// gives the same result. The three event places come first, because the dice would put something
// else there.
ProTile WildTile(Tile at, int server) {
  if (at == kInvaders) return MakeTile(at, server, {0, 0, TILE_REBEL, 5, -1, REBEL_NORMAL, INVASION_REBEL}, nullptr);
  if (at == kAltar) return MakeTile(at, server, {0, 0, TILE_REBEL, 32, -1, REBEL_BUILDING, MAP_LAND_REBEL}, nullptr);
  if (at == kBoss) return MakeTile(at, server, {0, 0, TILE_REBEL, 6, -1, REBEL_NEW_MONSTER, MONSTER_REBEL}, nullptr);
  // Mixes x and y into one number. The unsigned type matters: the products overflow, and only
  // unsigned numbers wrap in a defined way.
  const uint32_t dice = (static_cast<uint32_t>(at.x) * 2654435761u ^ static_cast<uint32_t>(at.y) * 40503u) >> 8;
  if (dice % kTilesPerObject) return MakeTile(at, server, {0, 0, 0}, nullptr);
  // The remainder chose whether there is an object, and the quotient chooses which one. Its value
  // modulo 8 gives the kind, five resources and three shares for monsters, and the rest gives a
  // level from 1 to 6. Dice of 299 are 13 * 23, so what is 13: 13 % 8 = 5 is past the resources,
  // which means a monster, and its level is 1 + 1 % 6 = 2.
  const uint32_t what = dice / kTilesPerObject;
  constexpr int kResources[] = {TILE_FARM, TILE_LOGGINGCAMP, TILE_MINECAMP, TILE_THEATRE, TILE_DIAMOND_MINE};
  const int level = 1 + what / 8 % 6;
  if (what % 8 >= std::size(kResources))
    return MakeTile(at, server, {0, 0, TILE_REBEL, level, -1, REBEL_NEW_MONSTER}, nullptr);
  return MakeTile(at, server, {0, 0, kResources[what % 8], level}, nullptr);
}
// At first, temples 1 and 2 belong to computer players, and monsters guard all others. The player can conquer any of them.
void SetTempleOwner(ProTile& tile, Tile at, int server) {
  const int id = TempleAt(server, at);
  protocol::ProTempleTile& temple = *tile.mutable_temple();
  temple.set_templeid(id);
  // The other temples keep owner 0, so MonsterOn reports a guard for them.
  if (id < 1 || id > 2) return;
  const Lord& lord = kLords[id];
  SetOwner(tile, at, lord.id, lord.alliance, server, lord.god);
  temple.set_ownerid(lord.id);
  temple.set_ownername(AllianceOf(lord.alliance).name());
  temple.set_allianceabbr(lord.abbreviation);
  temple.set_owneralliance(lord.alliance);
}
}  // namespace

namespace {
// Searches the king first and then each list, comparing key with the given field. The first match
// wins, so an id or name used twice would hide the later lord. Returns a pointer into the lists,
// or null if nobody matches.
const Lord* FindLord(const auto& key, auto field) {
  for (const std::span<const Lord> lords : {std::span(&kKing, 1), {kLords}, {kLeaders}, {kFriends}, {kOthers}})
    if (const auto lord = std::ranges::find(lords, key, field); lord != lords.end()) return &*lord;
  return nullptr;
}
}  // namespace
const Lord* LordOf(int64_t id) { return FindLord(id, &Lord::id); }
const Lord* LordNamed(std::string_view name) { return FindLord(name, &Lord::name); }

bool IsOurs(const protocol::UserInfo& user, const protocol::TileCommInfo& land) {
  const int alliance = user.alliance().allianceid();
  // Alliance 0 means none. Without the test for it, a player with no alliance would own all land
  // that has no alliance either.
  return land.owner() == user.id() || (alliance && land.allianceid() == alliance);
}

// Returns the cfgid of the monster to fight on this tile, or 0 if there is none. A temple has no
// rebel part, so its guard is inferred: a temple id and no owner mean kGuard, the cfgid that
// AddMonster would give to level 7.
int MonsterOn(const ProTile& tile) {
  constexpr int kGuard = 107;
  if (tile.rebel().stat() == FOOTBALL_REBEL || tile.rebel().stat() == DOOR_REBEL) return 0;
  if (tile.has_rebel()) return tile.rebel().cfgid();
  return tile.temple().templeid() && !tile.common().owner() ? kGuard : 0;
}

// Knows only the alliances of kLords and the king. For another id the result is an empty message,
// so its name and id are unset.
protocol::SimpleAlliance AllianceOf(int id) {
  protocol::SimpleAlliance alliance;
  for (const Lord& lord : {kLords[0], kLords[1], kLords[2], kKing}) {
    if (lord.alliance != id) continue;
    alliance.set_allianceid(id);
    alliance.set_name(id == kAlliance ? "Practice" : "House of " + std::string(lord.name));
    alliance.set_abbr(lord.abbreviation);
  }
  return alliance;
}

// The server is used only to fill in an owner, and this monster has none, so 0 will do.
ProTile MonsterAt(Tile at, int level) { return MakeTile(at, 0, {0, 0, TILE_REBEL, level, -1, REBEL_NEW_MONSTER}, nullptr); }

protocol::ServerTilePos PlaceOf(int server, Tile tile) {
  protocol::ServerTilePos place;
  place.set_serverid(server);
  place.mutable_pos()->set_serverid(server);
  place.mutable_pos()->set_xpos(tile.x);
  place.mutable_pos()->set_ypos(tile.y);
  return place;
}

// Finds the content of a tile by asking the sources in order of rank: cities of players, the top
// battle, tiles changed in play, the sea, temples, objects around first cities, the king's city,
// the settlement, and last the wild. A source that is moved up hides those after it.
ProTile TileAt(const World& world, int server, Tile at) {
  ProTile tile;
  for (const auto& [id, role] : world.roles) {
    const protocol::UserInfo& user = role.user;
    // A role that waits for its deletion no longer shows its city, and the tile falls through to
    // the sources below.
    if (user.locationserverid() != server || role.deleteDeadline || Tile{user.xpos(), user.ypos()} != at) continue;
    tile.set_tiletype(TILE_CITY);
    SetOwner(tile, at, id, user.alliance().allianceid(), user.homeserverid(), role.god);
    FillCity(tile, user.name(), user.alliance().abbr(), user.level(), user.icon(), user.power());
    tile.mutable_city()->set_killedarmycount(static_cast<int>(role.records.Of<int64_t>(kKills)));
    tile.mutable_city()->set_skin(SkinInUse(role));
    for (const auto& [title, kingdom] : TitlesOf(world, id)) {
      tile.mutable_city()->add_titlelist(title);
      tile.mutable_city()->add_titleserverlist(kingdom);
    }
    if (server == kSeaServer) tile.mutable_city()->set_seaplayernum(1);
    return tile;
  }
  if (server == kTopBattleServer) return BattleTileAt(world, at);
  // Changed tiles are stored whole and replace what the rules below would derive, such as a
  // conquered temple or land.
  const auto changed = world.maps.changed.find({server, at});
  if (changed != world.maps.changed.end()) return changed->second;
  if (server == kSeaServer) return MakeTile(at, server, {0, 0, 0}, nullptr);
  if (TempleAt(server, at) || at == kRoyalTile) {
    tile = MakeTile(at, server, {0, 0, TILE_TEMPLE}, nullptr);
    SetTempleOwner(tile, at, server);
    // The royal tile belongs to the president of this server's kingdom. If the kingdom isn't in
    // the map yet, the tile keeps the owner that SetTempleOwner left.
    if (const auto kingdom = KingdomsOf(world).find(server); at == kRoyalTile && kingdom != KingdomsOf(world).end()) {
      const int64_t king = kingdom->second->city.simple().presidentid();
      SetOwner(tile, at, king, UserOf(world, king).allianceid(), server, 0);
    }
    return tile;
  }
  for (const auto& [id, role] : world.roles) {
    // Uses the server and tile where the city was founded, not where it is now. So the objects
    // stay in place when the player moves the city.
    if (role.firstServer != server || role.deleteDeadline) continue;
    if (const Place* place = PlaceAround(role.firstTile, at)) return MakeTile(at, server, *place, &role);
  }
  if (server == World::kServers[1] && at == kKingsCity) return MakeTile(at, server, {0, 0, TILE_CITY, 20, kOfKing}, nullptr);
  if (const Place* place = PlaceAround(kSettlement, at)) return MakeTile(at, server, *place, nullptr);
  // The event places skip the test for the mountain area, which would otherwise leave them empty
  // if they lie in it.
  const bool event = at == kBoss || at == kInvaders || at == kAltar;
  return !event && zgame::CZGUtils::CheckIsOlympusMountainArea(at.x, at.y) ? MakeTile(at, server, {0, 0, 0}, nullptr)
                                                                           : WildTile(at, server);
}

// Counts the land in two steps, since a tile is stored only once it has changed: first the stored
// tiles, then those around the first city that are his without being stored.
int LandsOf(const World& world, const Role& role) {
  const auto& changed = world.maps.changed;
  const auto isHis = [&](const ProTile& tile) {
    return tile.tiletype() == TILE_LAND && tile.common().owner() == role.user.id();
  };
  auto lands = std::ranges::count_if(changed, [&](const auto& entry) { return isHis(entry.second); });
  for (const Place& place : kAround) {
    const Tile at{role.firstTile.x + place.dx, role.firstTile.y + place.dy};
    // Stored tiles were counted above, so they are left out here to avoid counting them twice. At
    // the start, the land at offset (0, 1) usually counts, while the one at (5, -3) belongs to a
    // lord.
    lands += !changed.contains({role.firstServer, at}) && isHis(TileAt(world, role.firstServer, at));
  }
  return static_cast<int>(lands);
}

}  // namespace practice
