// Marches: armies walk to their target, do their work there, and return with what they have won or gathered.
#include "practice/Marches.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Fight.h"
#include "Enum/Item.h"
#include "Enum/March.h"
#include "Enum/Monster.h"
#include "Enum/Progress.h"
#include "Enum/Royal.h"
#include "Enum/Tile.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "practice/Bonuses.h"
#include "practice/Enemies.h"
#include "practice/Expeditions.h"
#include "practice/Garrisons.h"
#include "practice/Groups.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Queues.h"
#include "practice/Sanctuary.h"
#include "practice/Session.h"
#include "practice/Shield.h"
#include "practice/Sides.h"
#include "practice/TopBattle.h"
#include "practice/events/Events.h"
#include "protobuf/building.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/rally2.pb.h"

namespace practice {
namespace {
using protocol::ProTile;
using zgame::Tile;

constexpr double kSecondsPerTile = 2;
constexpr int64_t kGatherTime = 20'000, kScoutTime = 2'000;  // milliseconds
constexpr int kRallyHeroes = 5;
constexpr int64_t kMostAllies = 1000;  // the most soldiers of allies in a rally

// Returns a pointer into the role's own list, so that writing through it changes the city. It is
// null if the city has no entry for this type. OnMarch tests for that, and NewMarch relies on it.
protocol::ProArmyInfo* TroopsInCity(Role& role, int type) {
  auto& troops = *role.troops.mutable_citytroops();
  const auto found = std::find_if(troops.begin(), troops.end(), [=](const auto& army) { return army.armytype() == type; });
  return found == troops.end() ? nullptr : &*found;
}

// Derives the list of fighting troops from the army list. Walk calls this for the way back too, so
// the old entries have to go first or the army would be listed twice.
void FillTroops(protocol::MarchNtfInfo& march) {
  march.clear_troops();
  for (const protocol::ProArmyInfo& army : march.armylist()) {
    protocol::ProFightTroop& troop = *march.add_troops();
    troop.set_warriorresid(army.armytype());
    troop.set_totalcount(army.armycount());
  }
}

// Sends news of a march to all players who are online, because they may see it on the map.
void SendToAll(const Session& session, int command, const google::protobuf::MessageLite& news) {
  for (const std::shared_ptr<Session>& player : session.practice.sessions())
    if (player->role) player->Send(command, news);
}

// Lets a march walk from one tile to another, starting now.
void Walk(Session& session, March& march, Tile from, Tile to, int type) {
  // Each leg of a march starts here, the way out as well as the way back. Whatever the game shall
  // see of it must be set before, because the news is sent at the end.
  protocol::SimpleMarch& simple = *march.news.mutable_simplemarch();
  simple.set_marchtype(type);
  *simple.mutable_srcpos() = PlaceOf(march.server, from).pos();
  march.news.set_dstx(to.x);
  march.news.set_dsty(to.y);
  // The value 0 marks a walking army. If workUntil kept its old value, UpdateMarch would take the
  // returning army for one at work. If workSince did, GatheredBy would go on counting.
  march.workUntil = march.workSince = 0;
  FillTroops(march.news);
  simple.set_progstart(zgame::ServerTime());
  const World& world = session.practice.world;
  // The speed depends on the owner of the march, who is looked up by ID and must have a role, or
  // at() throws.
  simple.set_progend(zgame::ServerTime() +
                     MarchTime(world, world.roles.at(simple.userid()), from, to, HeroesIn(march.news.herolist())));
  SendToAll(session, MARCH_NTF, march.news);
}

// Goes together with IsReturning, which must know each type returned here. Otherwise UpdateMarch
// would let the army arrive at its own city as if it were a target, and its soldiers wouldn't be
// added to the city again.
int ReturnTypeOf(int type) {
  switch (type) {
    case MARCH_SCOUT: return MARCH_SCOUT_BACK;
    case MARCH_REINFORCE: return MARCH_REINFORCE_BACK;
    default: return MARCH_OCCUPY_BACK;
  }
}
bool IsReturning(int type) { return type == MARCH_OCCUPY_BACK || type == MARCH_SCOUT_BACK || type == MARCH_REINFORCE_BACK; }

// Returns how the game shows a returning army: as wounded after a defeat, or with a cart if it brings resources.
int FlagOf(const March& march) {
  // The defeat is tested first, so a beaten army is shown as wounded even if it carries resources.
  if (march.beaten) return MARCH_FLAG_DEFEAT;
  return march.resources.empty() ? 0 : MARCH_FLAG_RES;
}

// Sends the army to the place where the player's city is now. The session must belong to the owner
// of the march. After work, `from` is the target; after a recall on the way, it is the point that
// the army has reached.
void StartReturn(Session& session, March& march, Tile from) {
  // Walk replaces the destination with the city, so the tile whose garrison must be told has to be
  // remembered before.
  const Tile left = march.to();
  march.news.set_marchflag(FlagOf(march));
  const protocol::UserInfo& user = session.role->user;
  Walk(session, march, from, {user.xpos(), user.ypos()}, ReturnTypeOf(march.news.simplemarch().marchtype()));
  TellGarrison(session.practice, march.server, left, march.news.simplemarch().marchid(), DELETE_SIMPLE_MARCH_GROUP);
}

// Changes the tile that the march has as its destination. It must be called before StartReturn,
// after which march.to() is the city.
void ChangeTile(Session& session, const March& march, const ProTile& tile) {
  practice::ChangeTile(session.practice, march.server, march.to(), tile);
}

// Sets who gathers on a tile. Null: nobody.
void SetGatherer(ProTile& tile, Tile at, const Role* role) {
  // This creates a resource part if the tile has none, so the function is meant for resource tiles
  // only.
  protocol::ProResTile& resource = *tile.mutable_res();
  const int64_t id = role ? role->user.id() : 0;
  const int alliance = role ? role->user.alliance().allianceid() : 0;
  tile.mutable_common()->set_misc(zgame::PackTile(at, role ? role->god : 0));
  // The owner in the common part also controls regrowth: while it is set, ChangeTile in Map.cpp
  // plans none, and with 0 it does.
  tile.mutable_common()->set_owner(id);
  tile.mutable_common()->set_allianceid(alliance);
  resource.set_owner(id);
  resource.set_ownerallianceid(alliance);
}

// Every type without a case counts as food, so the result makes sense only for a resource tile.
int ResourceOf(int tileType) {
  switch (tileType) {
    case TILE_LOGGINGCAMP: return RES_WOOD;
    case TILE_MINECAMP: return RES_IRON;
    case TILE_THEATRE: return RES_COIN;
    case TILE_DIAMOND_MINE: return RES_DIAMOND;
    default: return RES_FOOD;
  }
}

// Marks the player as gatherer and sets the time, but takes nothing from the tile yet. TakeHarvest
// does that when the army leaves, so a recalled army gets just its share.
void Gather(Session& session, March& march, ProTile tile) {
  SetGatherer(tile, march.to(), session.role);
  const bool blessed = IsBlessed(session.practice.world, march.server, march.news.allianceid(), PRESIDENT_SKILL_BUFF_GATHER);
  march.workSince = zgame::ServerTime();
  const double speed = 1 + BonusOf(session.practice.world, *session.role, kGatheringSpeed, HeroesIn(march.news.herolist()));
  // The king's skill halves the time, and the bonus divides it further. With the skill and a bonus
  // of 0.25, 20,000 / 2 / 1.25 gives 8000 ms.
  march.workUntil = march.workSince + static_cast<int64_t>(kGatherTime / (blessed ? 2 : 1) / speed);
  ChangeTile(session, march, tile);
}

void TakeHarvest(Session& session, March& march) {
  ProTile tile = TileAt(session.practice.world, march.server, march.to());
  // This has to be computed before the count is lowered, because GatheredBy limits the harvest by
  // what the tile contains.
  const int carried = GatheredBy(march, tile);
  march.resources[ResourceOf(tile.tiletype())] += carried;
  if (ResourceOf(tile.tiletype()) == RES_FOOD) CountForTask(session, kGatherFood, carried);
  session.Did({Deed::Gather, carried, ResourceOf(tile.tiletype())});
  tile.mutable_res()->set_cnt(tile.res().cnt() - carried);
  SetGatherer(tile, march.to(), nullptr);
  // An exhausted tile becomes bare ground at once. Either way it has no owner now, so regrowth is
  // planned also for one that is partly used, except on the map of the top battle.
  ChangeTile(session, march, tile.res().cnt() > 0 ? tile : Emptied(tile));
}

void HoldTemple(protocol::ProTempleTile& temple, const protocol::UserInfo& user) {
  temple.set_ownerid(user.id());
  temple.set_ownername(user.alliance().name());
  temple.set_allianceabbr(user.alliance().abbr());
  temple.set_owneralliance(user.alliance().allianceid());
  // The fields below name the player himself, and are filled in only for a temple with a top
  // battle status other than 0.
  if (!temple.topbattletemplestatus()) return;
  temple.set_oneoccupyinguid(user.id());
  temple.set_occupiername(user.name());
  temple.set_occupierhomeserverid(user.homeserverid());
  temple.set_topbattletempleownericon(user.icon());
}
void HoldFort(protocol::ProFortTile& fort, const Role& role) {
  const protocol::UserInfo& user = role.user;
  fort.set_garrisonuserid(user.id());
  fort.set_garrisongod(role.god);
  fort.set_garrisonallianceid(user.alliance().allianceid());
  fort.set_garrisonerpower(user.power());
}

void Stay(Session& session, March& march) {
  // As this is the largest possible time, the work never ends by itself in UpdateMarch. The army
  // leaves through CallBack or when HasToReturn says so.
  march.workUntil = kUntilRecalled;
  TellGarrison(session.practice, march.server, march.to(), march.news.simplemarch().marchid(), UPDATE_SIMPLE_MARCH_GROUP);
}

// Takes a tile for the player. Temples and forts need a garrison, so the army stays; from other land it returns.
void Occupy(Session& session, March& march, ProTile tile) {
  constexpr int64_t kPeace = 3'600'000;  // in ms: how long a conquered temple is protected
  const protocol::UserInfo& user = session.role->user;
  // An army that comes to a temple of its own side just joins the garrison. Leaving here keeps the
  // present holder and doesn't start the protection anew.
  if (tile.has_temple() && IsOurs(user, tile.common())) return Stay(session, march);
  tile.mutable_common()->set_misc(zgame::PackTile(march.to(), session.role->god));
  tile.mutable_common()->set_owner(user.id());
  tile.mutable_common()->set_allianceid(user.alliance().allianceid());
  tile.mutable_common()->set_ownerhomeserverid(user.homeserverid());
  if (tile.has_temple()) HoldTemple(*tile.mutable_temple(), user);
  if (tile.has_temple()) tile.mutable_temple()->set_nextopentime(zgame::ServerTime() + kPeace);
  if (tile.has_fort()) HoldFort(*tile.mutable_fort(), *session.role);
  const bool stays = tile.has_temple() || tile.has_fort();
  if (!stays) {
    tile.set_tiletype(TILE_LAND);
    // The call is needed for its effect: it creates the land part, although no value is stored in
    // it.
    tile.mutable_land();
  }
  ChangeTile(session, march, tile);
  if (march.server == kTopBattleServer) Conquer(session, tile.temple().templeid());
  // This comes last, because the steps above still need march.to() as the conquered tile.
  stays ? Stay(session, march) : StartReturn(session, march, march.to());
}

// Returns the damage to a boss, in percent of its life. Each doubling of the army's strength beyond the boss's adds the same
// amount.
int64_t HitOf(const World& world, const protocol::FightReport& fight) {
  constexpr double kHit = 20, kMore = 4;
  // The lower limit of 1 prevents a division by zero. The ratio below is at least 1 too, so a
  // weaker army still takes 20 percent. With strengths of 800 against 100, the ratio is 8, its
  // log2 is 3, and the hit is 20 + 4 * 3 = 32 percent.
  const double enemy = std::max(StrengthIn(world, fight.defender()), 1.0);
  return static_cast<int64_t>(kHit + kMore * std::log2(std::max(StrengthIn(world, fight.attacker()) / enemy, 1.0)));
}

// Returns the tile after a victory over its monster. A boss stays until it has lost all its life; other monsters disappear.
ProTile AfterDefeat(ProTile tile, int64_t hit) {
  protocol::ProRebelTile& monster = *tile.mutable_rebel();
  // A boss with 100 percent that takes a hit of 32 stays with 68. A monster without curhp starts
  // at 0, so even a hit of 0 removes it. A resource that it guarded then remains on the tile.
  monster.set_curhp(monster.curhp() - hit);
  if (monster.curhp() > 0) return tile;
  tile.clear_rebel();
  return tile.has_res() ? tile : Emptied(tile);
}

// Returns whether the march came for a resource that is gone. If somebody holds the land now, the army can attack instead.
bool IsEmptied(const March& march, const ProTile& tile) {
  const int target = march.news.dsttiletype();
  // The type was stored at departure, so this compares the tile of then with that of now. Types
  // from 1 to TILE_ITEM count as resources, which makes the order of the enum matter. A target of
  // 0 was empty from the start and can't be emptied.
  return target && target <= TILE_ITEM && !tile.has_res() && !tile.common().owner();
}

// Does what the march came for, if no enemy is in the way or after a victory. `hit` is the damage to a boss, in percent.
void Work(Session& session, March& march, ProTile tile, int64_t hit = 0) {
  const int type = march.news.simplemarch().marchtype();
  if (type == MARCH_SCOUT) {
    march.workUntil = zgame::ServerTime() + kScoutTime;
    return;
  }
  if (type == MARCH_REINFORCE) return Stay(session, march);
  // A city isn't taken, even after a victory. The stored target type is tested too, because the
  // city may have moved away in the meantime, and the army shall not occupy the ground that it
  // left.
  if (tile.has_city() || march.news.dsttiletype() == TILE_CITY) return StartReturn(session, march, march.to());
  // A ball is stored as a rebel as well, so it must be handled before the general case, which
  // would remove it like a defeated monster.
  if (tile.rebel().stat() == FOOTBALL_REBEL) {
    KickBall(session, march.to(), march.news.extparam(), SoldiersIn(march.news.armylist()));
    return StartReturn(session, march, march.to());
  }
  if (tile.has_rebel()) {
    ChangeTile(session, march, AfterDefeat(tile, hit));
    // AfterDefeat works on a copy, so `tile` still has the life from before the blow. A blow
    // counts for no more than that: a hit of 32 on a boss with 10 left counts as 10.
    if (tile.rebel().stat() == MONSTER_REBEL) TellOfBlow(session, tile.rebel().cfgid(), std::min(hit, tile.rebel().curhp()));
    return StartReturn(session, march, march.to());
  }
  if (IsEmptied(march, tile)) return StartReturn(session, march, march.to());
  tile.has_res() ? Gather(session, march, tile) : Occupy(session, march, tile);
}

// Sends to all players how the army arrives: it fights, enters the tile, or turns around.
void SendArrival(Session& session, const March& march, bool fights, bool enters) {
  protocol::MarchComplete news;
  news.set_marchid(march.news.simplemarch().marchid());
  news.set_maptroopid(march.news.mapgroupid());
  news.set_needfight(fights);
  news.set_canenter(enters);
  news.set_needgoback(!enters);
  SendToAll(session, MARCH_COMPLETE_NTF, news);
}

// Keeps fights on a tile one after another: UpdateMarch lets no other army arrive while this is
// true.
bool IsFoughtOver(const World& world, int server, Tile tile) {
  return std::ranges::any_of(world.maps.marches, [&](const auto& entry) {
    return entry.second.fight && entry.second.server == server && entry.second.to() == tile;
  });
}

bool IsPlayerOnMapOf(const Session& session, const March& march) {
  return session.role && ServerOf(session) == march.server;
}

void Arrive(Session& session, March& march) {
  World& world = session.practice.world;
  const ProTile tile = TileAt(world, march.server, march.to());
  if (IsDefended(world, march, tile)) {
    BeginFight(world, march, tile);
    // The report already tells how long the fight lasts. The army is busy until its end, and then
    // UpdateMarch calls FinishFight for the consequences.
    march.workUntil = march.fight->report.fighttime() + march.fight->report.totallast();
    SendArrival(session, march, true, march.fight->report.canenter());
    for (const std::shared_ptr<Session>& player : session.practice.sessions())
      if (IsPlayerOnMapOf(*player, march)) SendFight(*player, *march.fight);
    return;
  }
  const int type = march.news.simplemarch().marchtype();
  const int64_t holder = tile.common().owner();
  // From here on there is no fight. A temple, or the player's own land without a resource, can be
  // entered although it has a holder. Other held tiles turn an occupying army around.
  const bool isShared = tile.has_temple() || (holder == session.role->user.id() && !tile.has_res());
  const bool isHeld = tile.has_city() || (holder && !isShared);  // by a city, an ally, or an army of the player that gathers
  const int target = march.news.dsttiletype();
  // The target was different at departure: the monster may have been defeated by someone else, or
  // the resource used up. An attack on a city would have led to the fight above, so without one
  // there is nothing to do.
  const bool isGone = (target == TILE_REBEL && !tile.has_rebel()) || target == TILE_CITY || IsEmptied(march, tile);
  // Scouts and reinforcements don't turn here. Work gives the scout its time on the tile and lets
  // the reinforcement stay.
  const bool turns = type == MARCH_OCCUPY && (isHeld || isGone);
  SendArrival(session, march, false, type != MARCH_SCOUT && !turns);
  turns ? StartReturn(session, march, march.to()) : Work(session, march, tile);
}

// Counts defeated monsters, or the killed and wounded soldiers of other players.
void CountDefeated(Session& session, const March& march, const MapFight& fight) {
  const protocol::FightUser& enemy = fight.report.defender();
  // A row in the table of monsters tells that the enemy was one. Monsters count only after a
  // victory, with one for each attack that was paid, while enemy soldiers below count after a
  // defeat too.
  if (const zgame::DataRow monster = GetGameData(DataFileTypePVEEnemy, fight.report.cfgid())) {
    if (fight.won()) session.Did({Deed::DefeatMonster, march.attacks, monster.GetInt("Level")});
    return;
  }
  int64_t soldiers = 0;
  // Wounded soldiers count like killed ones: 30 killed and 70 wounded make 100.
  for (const protocol::ProFightTroop& troop : enemy.troop()) soldiers += troop.killedcnt() + troop.repaircnt();
  if (soldiers) session.Did({Deed::DefeatSoldier, soldiers});
}

void FinishFight(Session& session, March& march) {
  const MapFight fight = EndFight(session.practice, march);
  CountDefeated(session, march, fight);
  // This must be set before the return starts, because FlagOf reads it to show the army as
  // wounded.
  march.beaten = !fight.won();
  for (const protocol::SimpleRes& loot : fight.report.attacker().loot().resource())
    march.resources[loot.type()] += loot.amount();
  for (const protocol::ItemLoot& loot : fight.report.attacker().itemdetail())
    for (const protocol::ProItemInfo& item : loot.items()) march.items[item.id()] += item.amount();
  const World& world = session.practice.world;
  // The tile is read only now, after EndFight, so that Work gets its present state and not the one
  // from the arrival. After a defeat, Work is skipped, and nothing is taken or changed on the
  // tile.
  march.beaten ? StartReturn(session, march, march.to())
               : Work(session, march, TileAt(world, march.server, march.to()), HitOf(world, fight.report));
}

// Adds the soldiers to those at home: 200 who return to 300 make 500. This must happen once per
// march, which UpdateMarch ensures by returning true right after it, so that StepMarches erases
// the march.
void ReturnToCity(Session& session, const March& march) {
  Role& role = *session.role;
  for (const protocol::ProArmyInfo& army : march.news.armylist()) {
    protocol::ProArmyInfo& home = TroopsOf(*role.troops.mutable_citytroops(), army.armytype());
    home.set_armycount(home.armycount() + army.armycount());
  }
  session.Send(TROOP_NTF, role.troops);
  for (const auto& [resource, amount] : march.resources) role.Add(resource, amount);
  session.Send(SYNC_RES_NTF, role.resources);
  for (const auto& [item, amount] : march.items) GiveItem(session, item, amount);
}

bool IsOwn(const Session& session, const March& march) {
  return march.news.simplemarch().userid() == session.role->user.id();
}

// Reports what the scout has seen: nothing, if the city was veiled while the scout was on his way.
void ReportScouting(Session& session, const March& march) {
  const World& world = session.practice.world;
  if (!IsVeiled(world, TileAt(world, march.server, march.to()))) return PostScouting(session, march);
  session.Acknowledge(MARCH_REQ, ErrorCode::CAN_NOT_SCOUT, "A veil hides this city. Your scout has seen nothing.");
}

// Returns whether a stationed army must leave: it was beaten, an enemy holds the tile, or the reinforced ally is gone.
bool HasToReturn(const Session& session, const March& march) {
  if (!Stands(march) || march.fight) return false;
  const protocol::TileCommInfo land = TileAt(session.practice.world, march.server, march.to()).common();
  // A tile without an owner is no reason to leave for an army that occupies, but it is for a
  // reinforcement, since the ally whom it came to help is gone.
  const bool isLost = land.owner() || march.news.simplemarch().marchtype() == MARCH_REINFORCE;
  return march.beaten || (isLost && !IsOurs(session.role->user, land));
}

// Returns true when the army is back in the city.
bool UpdateMarch(Session& session, March& march) {
  // Goes through the states of a march in order: stationed at a place that is lost, at work or in
  // a fight, and walking. Each call makes one step at most. The result false keeps the march in
  // the map.
  const int64_t now = zgame::ServerTime();
  if (HasToReturn(session, march)) {
    StartReturn(session, march, march.to());
    return false;
  }
  if (march.workUntil) {
    if (march.workUntil > now) return false;
    // The fight must be tested before the harvest, because a fighting army is of type MARCH_OCCUPY
    // too and has gathered nothing.
    if (march.fight) {
      FinishFight(session, march);
      return false;
    }
    // Only gathering is left here for this type: a stationed army has no end to its work, and a
    // fight was handled above.
    if (march.news.simplemarch().marchtype() == MARCH_OCCUPY) TakeHarvest(session, march);
    if (march.news.simplemarch().marchtype() == MARCH_SCOUT) ReportScouting(session, march);
    StartReturn(session, march, march.to());
    return false;
  }
  if (march.news.simplemarch().progend() > now) return false;
  if (!IsReturning(march.news.simplemarch().marchtype())) {
    // While another army fights there, nothing changes, so this one waits at the tile and tries
    // again at the next call.
    if (!IsFoughtOver(session.practice.world, march.server, march.to())) Arrive(session, march);
    return false;
  }
  ReturnToCity(session, march);
  return true;
}

// Also updates the marches of offline players.
void StepMarches(Session& session) {
  auto& marches = session.practice.world.maps.marches;
  for (auto march = marches.begin(); march != marches.end();) {
    // The march is updated in the session of its owner, not in the one that was passed in. If
    // there is none, the march stays as it is.
    const auto lord = session.practice.SessionOf(march->second.news.simplemarch().userid());
    // Erasing invalidates the iterator, so the loop continues with the one that erase() returns.
    march = lord && UpdateMarch(*lord, march->second) ? marches.erase(march) : std::next(march);
  }
}

// Updates the number of armies that attack the player's city and tiles or are on their way there, for the watchtower's
// warning.
void UpdateWarning(Session& session) {
  protocol::UserInfo& user = session.role->user;
  const World& world = session.practice.world;
  const auto threatens = [&](const auto& entry) {
    const March& march = entry.second;
    // Armies on their way home have another type, so they drop out here as well. A stationed army
    // counts only while it fights.
    if (IsOwn(session, march) || march.news.simplemarch().marchtype() != MARCH_OCCUPY || (Stands(march) && !march.fight))
      return false;
    const ProTile tile = TileAt(world, march.server, march.to());
    return tile.common().owner() == user.id() && IsDefended(world, march, tile);
  };
  const int armies = static_cast<int>(std::ranges::count_if(world.maps.marches, threatens));
  // This runs in each frame, so the player's data is sent only when the number has changed.
  if (armies == user.warningcnt()) return;
  user.set_warningcnt(armies);
  session.Send(USER_INFO_NTF, user);
}

// Returns the spear points for this number of attacks. Attacks on camps, buildings and invaders cost none.
int64_t CostOf(const ProTile& tile, int attacks) {
  if (tile.rebel().stat() && !tile.rebel().ismonster()) return 0;
  // Three attacks on a monster with a CostReBelPoint of 5 cost 15. The number comes from the
  // request and can be large, so it is widened before the multiplication.
  return int64_t{attacks} * GetGameData(DataFileTypePVEEnemy, MonsterOn(tile)).GetInt("CostReBelPoint");
}

void Refuse(Session& session, int code, const std::string& why) { session.Acknowledge(MARCH_REQ, code, why); }

// Recalls an army. The captain of a garrison can also recall the army of an ally. With the captain's own army, the whole
// garrison leaves.
void Recall(Session& session, Tile from, int id) {
  // Whoever doesn't lead the garrison can recall only his own army, because CallBack skips the
  // marches of others.
  if (!LeadsGarrison(session, from, id)) return CallBack(session, from, id);
  const March& march = session.practice.world.maps.marches.at(id);
  if (IsOwn(session, march)) return CallAllBack(session.practice, ServerOf(session), from);
  // CallBack touches only marches of the session's player, so it has to run in the session of the
  // ally.
  if (const auto ally = session.practice.SessionOf(march.news.simplemarch().userid())) CallBack(*ally, from, id);
}

// Creates a march and takes its soldiers out of the city.
March NewMarch(Role& role, const protocol::MarchReqInfo& request, int id, const ProTile& target) {
  // Relies on the checks in OnMarch: each type must be in the city, and in sufficient number. The
  // march isn't sent to anybody yet; Walk does that once the way is known.
  March march;
  march.server = role.user.locationserverid();
  protocol::MarchNtfInfo& news = march.news;
  news.mutable_simplemarch()->set_marchid(id);
  news.mutable_simplemarch()->set_userid(role.user.id());
  news.mutable_simplemarch()->set_marchtype(request.marchtype());
  news.set_mapgroupid(id);
  news.set_locationserverid(march.server);
  news.set_homeserverid(role.user.homeserverid());
  news.set_name(role.user.name());
  news.set_abbr(role.user.alliance().abbr());
  news.set_allianceid(role.user.alliance().allianceid());
  news.set_icon(role.user.icon());
  news.set_subtype(request.subtype());
  if (request.subtype() == OCCUPY_SOCCER) news.set_extparam(request.param());  // the direction of the kick
  // Arrive, Work and IsEmptied later compare this type with the tile as it is then.
  news.set_dsttiletype(target.tiletype());
  AddHero(*news.mutable_herolist(), role.Hero(request.heroid()));
  for (const int hero : request.slaveherolist()) AddHero(*news.mutable_herolist(), role.Hero(hero));
  for (const protocol::ProArmyInfo& army : request.troops()) {
    // If the request contains a type twice, both parts end up in one entry: 30 and 20 make 50.
    protocol::ProArmyInfo &home = *TroopsInCity(role, army.armytype()),
                          &out = TroopsOf(*news.mutable_armylist(), army.armytype());
    home.set_armycount(home.armycount() - army.armycount());
    out.set_armycount(out.armycount() + army.armycount());
  }
  return march;
}

void OnMarch(Session& session, const protocol::MarchReqInfo& request) {
  Role& role = *session.role;
  Maps& maps = session.practice.world.maps;
  if (Departs(session, request)) return;
  // For a return type, the request doesn't start a march. Its position is then the tile to leave,
  // and its parameter the ID of the march.
  if (IsReturning(request.marchtype())) return Recall(session, {request.dstx(), request.dsty()}, request.param());
  const auto isSameKind = [&](const auto& entry) {
    return IsOwn(session, entry.second) &&
           IsScouting(entry.second.news.simplemarch().marchtype()) == IsScouting(request.marchtype());
  };
  // Scouts and armies are counted apart, so a player with a limit of 3 can have three scouts and
  // three armies on their way.
  if (std::ranges::count_if(maps.marches, isSameKind) >= MostMarches(role))
    return Refuse(session, ErrorCode::MARCH_PROG_LIMIT, "No more marches can leave now.");
  if (!IsOnMap({request.dstx(), request.dsty()})) return Refuse(session, ErrorCode::BAD_PARAM, "Nothing is there.");
  std::map<int, int64_t> leaving;  // soldiers by type, because the request can contain a type twice
  for (const protocol::ProArmyInfo& army : request.troops()) {
    const protocol::ProArmyInfo* home = TroopsInCity(role, army.armytype());
    // With 100 soldiers at home, two entries of 60 fail at the second one, because 100 - 60 = 40
    // is less than 60. Negative numbers must be refused, as NewMarch would add them to the city
    // instead of taking them out.
    if (army.armycount() <= 0 || !home || home->armycount() - leaving[army.armytype()] < army.armycount())
      return Refuse(session, ErrorCode::MARCH_ARMY_NOT_ENOUGH, "You don't have that many soldiers in your city.");
    leaving[army.armytype()] += army.armycount();
  }
  std::vector<int> heroes(request.slaveherolist().begin(), request.slaveherolist().end());
  heroes.push_back(request.heroid());
  if (std::ranges::any_of(heroes, [&](int hero) { return HasMarchedOff(session, hero); }))
    return Refuse(session, ErrorCode::MARCH_ARMY_NOT_ENOUGH, "This hero is already on a march.");

  const ProTile target = TileAt(session.practice.world, role.user.locationserverid(), {request.dstx(), request.dsty()});
  const bool scouts = request.marchtype() == MARCH_SCOUT, attacks = request.marchtype() == MARCH_OCCUPY;
  if (attacks && target.rebel().stat() == MONSTER_REBEL && !CountsNow(session, Deed::WoundBoss))
    return session.Refuse(MARCH_REQ, "This giant is asleep. Its event shows when it wakes.");
  if (attacks && IsShielded(session.practice.world, target))
    return session.Refuse(MARCH_REQ, "This city is protected: it has a shield, or its lord is new.");
  const protocol::TileCommInfo& holder = target.common();
  // Temples and plain land are left out on purpose of this rule: an army may join the garrison of
  // its own temple, as Occupy shows.
  if (attacks && (target.has_city() || target.has_res()) && holder.owner() && IsOurs(role.user, holder))
    return session.Refuse(MARCH_REQ, "Your own side already holds this place.");
  if (scouts && IsVeiled(session.practice.world, target))
    return Refuse(session, ErrorCode::CAN_NOT_SCOUT, "A veil hides this city.");
  const bool breaksShield = HasShield(role) && (scouts || attacks) && IsHostile(role.user, target);
  // Up to this point nothing has been paid or moved, so the request can simply be repeated without
  // needcheckshield.
  if (breaksShield && request.needcheckshield()) return session.Send(BREAK_SHIELD_NTF);  // the game asks the player first
  // The parameter is a number of attacks only for ordinary monsters that cost points. For other
  // targets it can mean something else, such as the direction of a kick, so the count stays 1. A
  // parameter of 0 or less also gives 1.
  const bool isHunted = target.rebel().ismonster() && !target.rebel().stat() && CostOf(target, 1) > 0;
  const int attackCount = isHunted ? std::max(request.param(), 1) : 1;
  const int64_t cost = CostOf(target, attackCount);
  if (role.Amount(RES_REBEL_POINT) < cost)
    return Refuse(session, ErrorCode::MARCH_ARMY_NOT_ENOUGH, "You don't have enough spear points.");
  // This is the last step that can refuse the march. The spear points were checked before it and
  // are taken after it, so a refusal leaves them untouched.
  if (!PayItems(session, MARCH_REQ, request.items())) return;  // the price that the game shows in the dragon battle
  if (cost) GiveResource(session, RES_REBEL_POINT, -cost);

  // The IDs only grow, so the newest march is the last one in the map. OnRally depends on that.
  const int id = ++maps.lastMarch;
  March& march = maps.marches[id] = NewMarch(role, request, id, target);
  march.attacks = attackCount;
  march.news.set_canenter(!target.has_city() && !IsDefended(session.practice.world, march, target));
  protocol::CommonAckInfo answer;
  answer.set_api(MARCH_REQ);
  answer.set_type(request.sendtype());
  session.Send(COMMON_ACK, answer);
  session.Send(TROOP_NTF, role.troops);
  if (breaksShield) BreakShield(session);
  Walk(session, march, {role.user.xpos(), role.user.ypos()}, {request.dstx(), request.dsty()}, request.marchtype());
  TellGarrison(session.practice, march.server, march.to(), id, ADD_SIMPLE_MARCH_GROUP);
}

void SendRallyInfo(Session& session, const protocol::TilePos&) {
  protocol::GetPreRallyInfoNtf target;
  target.set_totalheronum(kRallyHeroes);
  session.Send(GET_PRE_RALLY_INFO_NTF, target);
}
// Rallies don't wait: the army leaves at once, and soldiers of the allies join it.
void OnRally(Session& session, const protocol::RallyReqInfo& request) {
  protocol::MarchReqInfo march;
  march.set_marchtype(MARCH_OCCUPY);
  march.set_dstx(request.targetpos().xpos());
  march.set_dsty(request.targetpos().ypos());
  march.set_heroid(request.heroid());
  *march.mutable_slaveherolist() = request.slaveheroeslist();
  *march.mutable_troops() = request.armylist();
  march.set_needcheckshield(request.needcheckshield());
  // OnMarch returns nothing, so a new march is recognized by the changed number. If it is the
  // same, no army has left and the rally ends here.
  const int last = session.practice.world.maps.lastMarch;
  OnMarch(session, march);
  if (session.practice.world.maps.lastMarch == last) return;
  // The allies send as many soldiers as the player, up to the limit: 400 for his 400, but 1000 for
  // his 2500.
  session.practice.world.maps.marches.rbegin()->second.allies = std::min(kMostAllies, SoldiersIn(march.troops()));
  protocol::CommonNoticeInfo news;  // explains why the rally doesn't wait as long as the player has chosen
  news.set_type(COMMON_NOTICE);
  news.mutable_commonstr()->set_replacestring("LC_HINT_Rally_Leaves");
  session.Send(MAP_NOTICE, news);
}

// Sends the marches that are walking, after a login.
void SendMarches(Session& session) {
  // Includes the marches of other players and on other servers. Armies at work are left out,
  // because they aren't walking.
  for (const auto& [id, march] : session.practice.world.maps.marches)
    if (!march.workUntil) session.Send(MARCH_NTF, march.news);
}

void SendFightsOnTile(Session& session, const protocol::TilePos& tile) {
  for (const auto& [id, march] : session.practice.world.maps.marches)
    if (march.fight && IsPlayerOnMapOf(session, march) && march.to() == Tile{tile.xpos(), tile.ypos()})
      SendFight(session, *march.fight);
}

bool Hurry(Session& session, int id, int64_t milliseconds) {
  constexpr int64_t kLastSteps = 1000;  // in ms; the shortest remaining time, so that the player sees the army arrive
  auto& marches = session.practice.world.maps.marches;
  const auto march = marches.find(id);
  if (march == marches.end() || !IsOwn(session, march->second) || march->second.workUntil) return false;
  protocol::SimpleMarch& way = *march->second.news.mutable_simplemarch();
  const int64_t soonest = zgame::ServerTime() + kLastSteps;
  // With less than a second left there is nothing to shorten, and the result false tells the
  // caller so. The same goes for an army that is already at work or belongs to someone else.
  if (way.progend() <= soonest) return false;
  // With 30 seconds left, a speed-up of 20 leaves 10, and one of 60 leaves 1 second instead of an
  // arrival in the past.
  way.set_progend(std::max(way.progend() - milliseconds, soonest));
  SendToAll(session, MARCH_NTF, march->second.news);
  return true;
}
}  // namespace

int GatheredBy(const March& march, const ProTile& tile) {
  if (!march.workSince) return 0;
  const double part = double(zgame::ServerTime() - march.workSince) / double(march.workUntil - march.workSince);
  // A soldier carries 10 units, and the tile can't give more than it has. For 50 soldiers on a
  // tile with 800, the most is 500; after 5 of 20 seconds, they have 125. The part is limited to
  // 1, because the harvest may be taken a little after the end.
  const int64_t most = std::min<int64_t>(tile.res().cnt(), SoldiersIn(march.news.armylist()) * 10);
  return static_cast<int>(static_cast<double>(most) * std::min(part, 1.0));
}

// A fort without a garrison goes back to its original owner.
static void LeaveFort(Session& session, const March& march) {
  World& world = session.practice.world;
  if (march.workUntil != kUntilRecalled || !TileAt(world, march.server, march.to()).has_fort()) return;
  // Once the entry is erased, TileAt gives the original fort. ChangeTile then stores that one and
  // sends it to the players.
  world.maps.changed.erase({march.server, march.to()});
  ChangeTile(session, march, TileAt(world, march.server, march.to()));
}

// The army turns back from where it is at the moment.
void CallBack(Session& session, Tile from, int id) {
  for (auto& [marchID, march] : session.practice.world.maps.marches) {
    const protocol::SimpleMarch simple = march.news.simplemarch();
    // An ID of 0 recalls all the player's marches to this tile, except those that fight or are
    // already returning.
    if (!IsOwn(session, march) || IsReturning(simple.marchtype()) || march.to() != from || (id && id != marchID)) continue;
    if (march.fight) continue;  // a fight can't be left
    // What has been gathered so far must be taken before StartReturn, which resets the times that
    // it is computed from. A stationed army has gathered nothing.
    if (march.workUntil && simple.marchtype() == MARCH_OCCUPY && march.workUntil != kUntilRecalled)
      TakeHarvest(session, march);
    // This also belongs before StartReturn, because it needs the old workUntil and the old
    // destination.
    LeaveFort(session, march);
    // The share of the way that the army has walked. If it left for (140, 120) from (100, 100) and
    // is recalled after 10 of 40 seconds, the share is 0.25 and it turns at (110, 105). An army at
    // work is at its target, which is 1.
    const double part =
        march.workUntil
            ? 1
            : std::clamp(double(zgame::ServerTime() - simple.progstart()) / double(simple.progend() - simple.progstart()),
                         0.0, 1.0);
    StartReturn(session, march,
                {static_cast<int>(std::lround(std::lerp(march.from().x, march.to().x, part))),
                 static_cast<int>(std::lround(std::lerp(march.from().y, march.to().y, part)))});
  }
}
void CallAllBack(Practice& practice, int server, Tile from) {
  // The players are collected first, because CallBack changes the destinations that this loop
  // compares. The set also makes sure that a player with several armies there is called once.
  std::set<int64_t> lords;
  for (const auto& [id, march] : practice.world.maps.marches)
    if (march.server == server && march.to() == from) lords.insert(march.news.simplemarch().userid());
  for (const int64_t lord : lords)
    if (const auto player = practice.SessionOf(lord)) CallBack(*player, from, 0);
}

// Sends the fights that are in progress, when the player opens or moves the map.
void SendFights(Session& session) {
  for (const auto& [id, march] : session.practice.world.maps.marches)
    if (march.fight && IsPlayerOnMapOf(session, march)) SendFight(session, *march.fight);
}

// Tells the game that the player can scout, and can attack monsters up to level 10.
static void SendKnownResearch(Session& session) {
  protocol::ResearchSwith known;
  known.set_scoutflag(true);
  known.set_maxmonsterlvl(10);
  session.Send(SYNC_RESEARCH_SWITCH, known);
}

int64_t WalkTime(Tile from, Tile to) {
  // Uses the straight distance: from (100, 100) to (103, 104) it is 5 tiles, so 10,000 ms. Even
  // the shortest way takes 3 seconds.
  return std::max<int64_t>(3000, std::hypot(to.x - from.x, to.y - from.y) * kSecondsPerTile * 1000);
}

int64_t MarchTime(const World& world, const Role& role, Tile from, Tile to, const std::vector<int>& heroes) {
  const protocol::UserInfo& user = role.user;
  const bool blessed =
      IsBlessed(world, user.locationserverid(), user.alliance().allianceid(), PRESIDENT_SKILL_BUFF_MARCHSPEEDUP);
  const double usual = static_cast<double>(WalkTime(from, to)) * (blessed ? 0.75 : 1);
  // A way of 10,000 ms takes 7500 with the king's skill, and 5000 with a further bonus of 0.5. The
  // lower limit of WalkTime applies before these, so the result can be less than 3 seconds.
  return static_cast<int64_t>(usual / (1 + BonusOf(world, role, kMarchSpeed, heroes)));
}

ANSWERS(Marches) {
  Queue_On(enProgType_March, &Hurry);
  answers.Add(MARCH_REQ, &OnMarch);
  answers.Add(FIGHT_REPORT_REQ, &SendFightsOnTile);
  answers.Add(RALLY_REQ, &OnRally);
  answers.Add(GET_PRE_RALLY_INFO_REQ, &SendRallyInfo);
  answers.Add(REMOVE_MY_INVALID_MARCH_GROUP_REQ, [](Session& session) {  // this server never loses an army
    session.Acknowledge(REMOVE_MY_INVALID_MARCH_GROUP_REQ, ErrorCode::PROG_CAN_NOT_FIND);
  });
  // After a login, the game gets the walking marches from here. Fights in progress follow when it
  // asks for the map, through SendFights.
  answers.atLogin.push_back(&SendMarches);
  answers.atLogin.push_back(&SendKnownResearch);
  answers.everyFrame.push_back(&StepMarches);
  answers.everyFrame.push_back(&UpdateWarning);
}

}  // namespace practice
