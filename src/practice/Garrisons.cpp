// The garrisons of temples and the royal city: the armies that are stationed there, and those on their way.
#include "practice/Garrisons.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/March.h"
#include "core/GameData.h"
#include "practice/Marches.h"
#include "practice/Session.h"
#include "protobuf/temple3.pb.h"

namespace practice {
namespace {
using protocol::UserSimpleMarchGroup;
using zgame::Tile;

constexpr int64_t kMostSoldiers = 100'000;

bool IsStationed(const March& march) { return march.workUntil == kUntilRecalled; }
// An army in a fight matches neither as stationed nor as on its way, so it is missing from the
// list, the soldier count and the choice of the captain.
bool IsInOrOnTheWayTo(const March& march, int server, Tile tile) {
  const int type = march.news.simplemarch().marchtype();
  return march.server == server && march.to() == tile && (type == MARCH_OCCUPY || type == MARCH_REINFORCE) && !march.fight;
}

// `id` is the march's key in the world's marches; SendGroup and SendHome look it up again when a
// request names the group. The totals add up over the kinds of soldiers: 200 of power 3 and 100 of
// power 5 give a count of 300 and a power of 1100.
UserSimpleMarchGroup GroupOf(int id, const March& march) {
  const protocol::MarchNtfInfo& news = march.news;
  UserSimpleMarchGroup group;
  group.set_groupid(id);
  group.set_userid(news.simplemarch().userid());
  group.set_username(news.name());
  group.set_icon(news.icon());
  for (const protocol::ProArmyInfo& army : news.armylist()) {
    const int power = GetGameData(DataFileWarriorData, army.armytype()).GetInt("INT_Power");
    group.set_totalcount(group.totalcount() + army.armycount());
    group.set_totalpower(group.totalpower() + army.armycount() * power);
  }
  // A stationed army has no journey to show, so its march ID and times stay unset.
  if (IsStationed(march)) return group;
  group.set_marchid(id);
  group.set_starttime(news.simplemarch().progstart());
  group.set_endtime(news.simplemarch().progend());
  return group;
}

// Returns the armies of a garrison. Its captain is the owner of the stationed army that was sent first. Without a stationed
// army, it has no captain.
protocol::SimpleTempleMonument GarrisonOf(const World& world, int server, Tile tile) {
  protocol::SimpleTempleMonument garrison;
  garrison.set_maxcnt(kMostSoldiers);
  // The first stationed army met in this loop decides the captain, so the marches must be iterated
  // in the order in which they were sent.
  for (const auto& [id, march] : world.maps.marches) {
    if (!IsInOrOnTheWayTo(march, server, tile)) continue;
    const UserSimpleMarchGroup& group = *garrison.add_list() = GroupOf(id, march);
    // An army on its way is listed but not counted: with 300 soldiers stationed and 500 coming,
    // the list has two groups and curcnt is 300.
    if (!IsStationed(march)) continue;
    if (!garrison.captainuid()) garrison.set_captainuid(group.userid());
    garrison.set_curcnt(garrison.curcnt() + group.totalcount());
  }
  return garrison;
}

// The garrison that the player's page shows at the moment; empty: none.
protocol::ServerTilePos& Watched(Session& session) {
  return session.role->records.Of<protocol::ServerTilePos>("watchedGarrison");
}

void SendGarrison(Session& session, const protocol::TilePos& place) {
  const Tile tile{place.xpos(), place.ypos()};
  const protocol::SimpleTempleMonument garrison = GarrisonOf(session.practice.world, ServerOf(session), tile);
  // Without a captain the record is emptied, so TellGarrison sends this player no changes until
  // the page is requested again.
  Watched(session) = garrison.captainuid() ? PlaceOf(ServerOf(session), tile) : protocol::ServerTilePos();
  session.Send(MONUMENT_REINFORCE_SIMPLE_ACK, garrison);
}
void StopWatching(Session& session) { Watched(session).Clear(); }

void SendGroup(Session& session, const protocol::TroopGroupDetailReq& request) {
  protocol::TroopGroupDetail group;
  group.set_groupid(request.groupid());
  const auto& marches = session.practice.world.maps.marches;
  // If the march has ended meanwhile, the answer still goes out, with the group's ID but no hero
  // and no troops.
  if (const auto march = marches.find(request.groupid()); march != marches.end()) {
    *group.mutable_hero() = march->second.news.herolist();
    *group.mutable_troops() = march->second.news.armylist();
  }
  session.Send(TROOP_GROUP_DETAIL_ACK, group);
}

// Lets the captain send an army of the garrison back.
void SendHome(Session& session, const protocol::SingleInt32& request) {
  const World& world = session.practice.world;
  const auto march = world.maps.marches.find(request.id());
  const bool isThere = march != world.maps.marches.end();
  // Stays null if the march is gone, so the check below stops before it reads march->second.
  // CallBack needs the session of the army's owner, not that of the captain who asks.
  const auto owner = isThere ? session.practice.SessionOf(march->second.news.simplemarch().userid()) : nullptr;
  const Tile place = isThere ? march->second.to() : Tile();
  if (!owner || GarrisonOf(world, march->second.server, place).captainuid() != session.role->user.id())
    return session.Refuse(MONUMENT_REINFORCE_KICK_GROUP_REQ, "You can't send this army home.");
  CallBack(*owner, place, request.id());
  session.Acknowledge(MONUMENT_REINFORCE_KICK_GROUP_REQ, ErrorCode::OK);
}
}  // namespace

bool LeadsGarrison(const Session& session, Tile place, int id) {
  const World& world = session.practice.world;
  const auto march = world.maps.marches.find(id);
  return march != world.maps.marches.end() && IsStationed(march->second) && march->second.to() == place &&
         TileAt(world, march->second.server, place).has_temple() &&
         GarrisonOf(world, march->second.server, place).captainuid() == session.role->user.id();
}

// The march must still exist, because at() throws for an unknown ID. Tell the players before the
// march is removed.
void TellGarrison(Practice& practice, int server, Tile place, int id, int change) {
  if (!TileAt(practice.world, server, place).has_temple()) return;
  protocol::SimpleTempleMonument garrison = GarrisonOf(practice.world, server, place);
  UserSimpleMarchGroup group = GroupOf(id, practice.world.maps.marches.at(id));
  group.set_optype(change);
  // The captain and the soldier count describe the whole garrison, but the list carries just the
  // army that changed.
  garrison.clear_list();
  *garrison.add_list() = group;
  for (const std::shared_ptr<Session>& player : practice.sessions()) {
    // A session without a role has no records, and Watched would dereference a null role.
    if (!player->role) continue;
    const protocol::ServerTilePos& watched = Watched(*player);
    if (watched.serverid() == server && Tile{watched.pos().xpos(), watched.pos().ypos()} == place)
      player->Send(MONUMENT_REINFORCE_SYNC_NTF, garrison);
  }
}

ANSWERS(Garrisons) {
  answers.Add(MONUMENT_REINFORCE_SIMPLE_REQ, &SendGarrison);
  answers.Add(MONUMENT_REINFORCE_SYNC_FLAG_REQ, &StopWatching);
  answers.Add(MONUMENT_REINFORCE_KICK_GROUP_REQ, &SendHome);
  answers.Add(TROOP_GROUP_DETAIL_REQ, &SendGroup);
}

}  // namespace practice
