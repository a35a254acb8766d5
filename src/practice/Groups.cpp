// The player's stationed armies, as the game shows them: where they are, so that the player can recall them, and which hero
// leads them.
#include "practice/Groups.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "Enum/March.h"
#include "core/GameData.h"
#include "host/DataManager.h"
#include "practice/Misc.h"
#include "practice/Session.h"
#include "protobuf/account.pb.h"

namespace practice {
namespace {
using protocol::ProTile;
using zgame::Tile;

// Takes in only the player's own marches that are standing at their target. An army that is still
// walking, or on its way home with workUntil at 0, is left out, and so are scouts.
bool IsOwnStationedArmy(const Session& session, const March& march) {
  return march.news.simplemarch().userid() == session.role->user.id() && practice::Stands(march);
}

protocol::UserMapInfo GroupsOf(const Session& session) {
  protocol::UserMapInfo groups;
  for (const auto& [id, march] : session.practice.world.maps.marches) {
    if (!IsOwnStationedArmy(session, march)) continue;
    protocol::UserMapGroup& place = *groups.add_groups();
    place.mutable_pos()->set_xpos(march.to().x);
    place.mutable_pos()->set_ypos(march.to().y);
    place.set_tiletype(march.news.dsttiletype());
    place.mutable_group()->set_maptroopid(id);
    // The first hero in the list stands for the whole army. An army without heroes leaves the
    // field unset, since reading entry 0 of an empty list would be invalid.
    if (march.news.herolist_size()) place.mutable_group()->set_heroid(march.news.herolist(0).heroid());
    place.mutable_group()->set_totalcount(SoldiersIn(march.news.armylist()));
  }
  return groups;
}

// Marks the heroes who are on a march, so that the player can't use them for anything else.
void UpdateHeroStatus(Session& session) {
  for (protocol::BaseHero& hero : *session.role->heroes.mutable_list()) {
    // Unlike the group list, this counts a hero as away on the outward and return journey too,
    // because HasMarchedOff doesn't ask whether the army stands.
    const int status = HasMarchedOff(session, hero.id()) ? HERO_MARCH : HERO_IN_CITY;
    // This runs in each frame, so only a hero whose status has changed may be sent.
    if (hero.status() == status) continue;
    hero.set_status(status);
    session.Send(SYNC_HERO_INFO, hero);
  }
}

// Compares the serialized groups with those of the last frame, which the session keeps, and sends
// nothing while they are equal.
void SendChanges(Session& session) {
  UpdateHeroStatus(session);
  const protocol::UserMapInfo groups = GroupsOf(session);
  const std::string previous = std::exchange(session.groups, groups.SerializeAsString());
  if (previous == session.groups) return;
  session.Send(USER_MAP_NTF, groups);
  protocol::UserMapInfo before;
  before.ParseFromString(previous);
  const int server = ServerOf(session);
  // Both lists are needed: the old one refreshes tiles that an army has left, the new one those
  // where it has arrived. An army that goes from one mine to another thus updates two tiles. The
  // as_const gives both pointers the same type, which the braced list requires.
  for (const protocol::UserMapInfo* list : {&std::as_const(before), &groups}) {
    for (const protocol::UserMapGroup& place : list->groups()) {
      protocol::TileUpdateInfo update;
      update.set_serverid(server);
      *update.mutable_tile() = SeenTile(session, server, {place.pos().xpos(), place.pos().ypos()});
      session.Send(TILE_UPDATE_NTF, update);
    }
  }
}
}  // namespace

bool IsScouting(int marchType) { return marchType == MARCH_SCOUT || marchType == MARCH_SCOUT_BACK; }
bool Stands(const March& march) { return march.workUntil && !IsScouting(march.news.simplemarch().marchtype()); }

ProTile SeenTile(const Session& session, int server, Tile at) {
  ProTile tile = TileAt(session.practice.world, server, at);
  // Only cities, temples and resource tiles have a field for the player's armies, so the search
  // through the marches is skipped for other tiles.
  if (!tile.has_city() && !tile.has_temple() && !tile.has_res()) return tile;
  for (const auto& [id, march] : session.practice.world.maps.marches) {
    if (march.server != server || march.to() != at || !IsOwnStationedArmy(session, march)) continue;
    // A city or temple collects the IDs of several armies, but a resource tile holds one, so the
    // last match would replace earlier ones.
    if (tile.has_city()) tile.mutable_city()->add_mygrouplist(id);
    if (tile.has_temple()) tile.mutable_temple()->add_mygrouplist(id);
    if (tile.has_res()) tile.mutable_res()->set_mygroupid(id);
  }
  return tile;
}

bool HasMarchedOff(const Session& session, int hero) {
  return std::ranges::any_of(session.practice.world.maps.marches, [&](const auto& entry) {
    const protocol::MarchNtfInfo& march = entry.second.news;
    return march.simplemarch().userid() == session.role->user.id() &&
           std::ranges::find(march.herolist(), hero, &protocol::GroupHeroInfo::heroid) != march.herolist().end();
  });
}

int MostMarches(const Role& role) {
  // A player whose senate level is still 0 gets the limit of level 1.
  return GetGameData(DataFileSenate, std::max(role.SenateLevel(), 1)).GetInt("INT_MarchProgCnt");
}

ANSWERS(Groups) {
  Misc_On([](Session& session, protocol::SyncMisc& misc) { misc.set_maxmaptroopcount(MostMarches(*session.role)); });
  answers.everyFrame.push_back(&SendChanges);
}

}  // namespace practice
