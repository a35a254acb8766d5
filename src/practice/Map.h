#pragma once
#include <optional>

#include "Enum/Tile.h"
#include "host/MapLevel.h"
#include "practice/Fights.h"
#include "protobuf/map2.pb.h"
#include "protobuf/march.pb.h"

namespace practice {

class Practice;
struct World;

// A march: on its way there, at work, or on its way home.
struct March {
  protocol::MarchNtfInfo news;  // what its owner knows of it
  int server = 0;
  int attacks = 1;                   // in a row, on a monster
  int64_t allies = 0;                // soldiers who come along in a rally
  int64_t workUntil = 0;             // 0: it walks. kUntilRecalled: it stays
  int64_t workSince = 0;             // while it gathers
  std::optional<MapFight> fight;     // while it fights
  bool beaten = false;               // and then wounded on its way home
  std::map<int, int64_t> resources;  // what it brings home, by kind
  std::map<int, int> items;

  zgame::Tile from() const { return {news.simplemarch().srcpos().xpos(), news.simplemarch().srcpos().ypos()}; }
  zgame::Tile to() const { return {news.dstx(), news.dsty()}; }
};
constexpr int64_t kUntilRecalled = INT64_MAX;
int64_t WalkTime(zgame::Tile from, zgame::Tile to);  // in milliseconds

struct Maps {
  std::map<std::pair<int, zgame::Tile>, protocol::ProTile> changed;  // by server: what isn't there as it was at first
  std::map<std::pair<int, zgame::Tile>, int64_t> regrow;             // and when it is again, while nobody holds it
  std::map<int, March> marches;                                      // by ID
  int lastMarch = 0;
};

// The players whom nobody plays. They live around each city.
struct Lord {
  int64_t id;
  const char* name;
  const char* abbreviation;
  int alliance, god, icon;
  int64_t power;
};
extern const Lord kLords[3];
extern const Lord kKing;  // of the second kingdom
constexpr zgame::Tile kKingsCity{300, 300}, kRoyalTile{511, 511};
const Lord* LordOf(int64_t id);                                         // null: a player, or nobody
inline int64_t SoldiersOf(const Lord& lord) { return lord.power / 8; }  // as a player has for his power when he begins
inline constexpr const Lord& kAlly = kLords[0];  // of every player: he helps to build, chats, sends soldiers

constexpr zgame::Tile kBoss{500, 500}, kInvaders{480, 520};      // where events lead to
constexpr zgame::Tile kLoverAt{kRoyalCity + 8, kRoyalCity + 2};  // the ally, near the royal city of every kingdom

protocol::SimpleAlliance AllianceOf(int id);
constexpr int kAlliance = 1;  // of the players

// What others see of a player or a lord.
protocol::SimpleUserInfo UserOf(const World& world, int64_t id);
protocol::TilePos HomeOf(const World& world, int64_t id);  // a player's city, or that of the second king

// The player's own, or his alliance's.
bool IsOurs(const protocol::UserInfo& user, const protocol::TileCommInfo& land);
bool IsOnMap(zgame::Tile tile);
// Whether his city may stand there: on bare ground, and on land that nobody else holds.
bool IsFree(const World& world, const protocol::UserInfo& user, int server, zgame::Tile tile);
// Where it comes to stand, whoever founds or moves it: there, or as near as there is room.
zgame::Tile FreeTileNear(const World& world, const protocol::UserInfo& user, int server, zgame::Tile wanted);
protocol::ServerTilePos PlaceOf(int server, zgame::Tile tile);
protocol::ProTile TileAt(const World& world, int server, zgame::Tile at);
int LandsOf(const World& world, const Role& role);                  // how many tiles of land are his
int GatheredBy(const March& march, const protocol::ProTile& tile);  // of what lies there; it is taken when the march leaves
int MonsterOn(const protocol::ProTile& tile);                       // 0: none. They also guard a temple that nobody holds
protocol::ProTile Emptied(const protocol::ProTile& tile);           // bare ground is left
protocol::ProTile MonsterAt(zgame::Tile at, int level);
// Everybody on that map sees it.
void ChangeTile(Practice& practice, int server, zgame::Tile at, const protocol::ProTile& tile);
void ShowTile(Practice& practice, int server, zgame::Tile at);

// Whether a skill of the king works for that alliance.
bool IsBlessed(const World& world, int server, int alliance, int skill);

}  // namespace practice
