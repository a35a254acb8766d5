#pragma once
#include <deque>

#include "protobuf/fight2.pb.h"

namespace protocol {
class ProTile;
class UserInfo;
}

// Army battles on the maps, and their reports.
namespace practice {

class Practice;
class Session;
struct March;
struct Role;
struct World;
class Saved;

// A fight on a map, in the tower or in the dungeon, as its participants receive it in a report.
struct MapFight {
  int64_t mail = 0;  // ID of the report's mail; 0 during the fight
  int server = 0;    // server ID of the map
  int floor = 0;     // of the tower; negative: a round of the dungeon; 0: on a map

  // Time, place, winner, and for each side its troops, losses, heroes and loot (Loot, ITEMDETAIL). On a map, monsters have
  // neither a user ID nor a name: CfgID is their row in PVEEnemyData.
  protocol::FightReport report;
  std::set<int64_t> lords;  // the owners of the armies and of the tile; they receive the report

  bool won() const;  // true: the attacker has won
};
std::deque<MapFight>& FightsOf(Role& role);  // the last fights, the newest at the end
void Keep(Saved& saved, MapFight& fight);
inline constexpr char kKills[] = "kills";  // the record that counts how many soldiers of other players a role has killed
constexpr size_t kMostFights = 30;         // per role
void KeepFight(Role& role, const MapFight& fight);

// Returns whether the tile is a city that has a shield or whose player is new.
bool IsShielded(const World& world, const protocol::ProTile& tile);
bool IsVeiled(const World& world, const protocol::ProTile& tile);  // true: a veil hides the city from scouts
// Returns whether somebody holds the tile who is neither the player nor in his alliance. False if a monster is on it.
bool IsHostile(const protocol::UserInfo& user, const protocol::ProTile& tile);
// Returns whether the march must win a fight before it can do its work on the tile.
bool IsDefended(const World& world, const March& march, const protocol::ProTile& tile);
// Returns how the fight would end if it began now. Changes nothing.
MapFight FightOf(World& world, const March& march, const protocol::ProTile& tile);
// Starts a fight. It is decided at once, and its losses are removed from the armies, so that these soldiers can't march away
// during the fight. The wounded go to the hospital.
void BeginFight(World& world, March& march, const protocol::ProTile& tile);
void SendFight(Session& session, const MapFight& fight);  // shows the fight on the player's map
// Ends the fight and adds it to the reports of its participants. Stationed armies that lost return to their cities.
MapFight EndFight(Practice& practice, March& march);

}  // namespace practice
