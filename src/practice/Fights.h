#pragma once
#include <deque>

#include "protobuf/fight2.pb.h"

namespace protocol {
class ProTile;
class UserInfo;
}

namespace practice {

class Practice;
class Session;
struct March;
struct Role;
struct World;
class Saved;

// A fight for something on a map, as those who took part read of it.
struct MapFight {
  int64_t mail = 0;  // the ID of its report in their mail; 0 while they fight
  int server = 0;    // on whose map it is
  int floor = 0;     // of the tower, when it was there; below 0 in the dungeon

  // Time, place, winner, and each side: its troops and their losses, its heroes, what it won (Loot, ITEMDETAIL).
  // Monsters have neither a user ID nor a name: CfgID tells which they are.
  protocol::FightReport report;
  std::set<int64_t> lords;  // the players whose soldiers or land it is about: they read of it

  bool won() const;  // by who came
};
std::deque<MapFight>& FightsOf(Role& role);  // its last ones, the newest at the end
void Keep(Saved& saved, MapFight& fight);
inline constexpr char kKills[] = "kills";  // the record of how many soldiers of others a role has killed
constexpr size_t kMostFights = 30;         // that a role keeps
void KeepFight(Role& role, const MapFight& fight);

bool IsShielded(const World& world, const protocol::ProTile& tile);             // a city, also while its lord is new
bool IsVeiled(const World& world, const protocol::ProTile& tile);               // then nobody can scout it
bool IsHostile(const protocol::UserInfo& user, const protocol::ProTile& tile);  // its lord is no ally
// Whether the march must beat somebody before it does there what it came for.
bool IsDefended(const World& world, const March& march, const protocol::ProTile& tile);
// How that fight goes when it begins now. Nothing has changed by it yet.
MapFight FightOf(World& world, const March& march, const protocol::ProTile& tile);
// It is decided as it begins: who falls in it can't march off meanwhile. The hurt ones come into the hospital.
void BeginFight(World& world, March& march, const protocol::ProTile& tile);
void SendFight(Session& session, const MapFight& fight);  // what the map shows of it
// Its lords hear of it and keep the report. Who stood there and was beaten goes home.
MapFight EndFight(Practice& practice, March& march);

}  // namespace practice
