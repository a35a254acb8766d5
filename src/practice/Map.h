#pragma once
#include <optional>

#include "Enum/Tile.h"
#include "host/MapLevel.h"
#include "practice/Fights.h"
#include "protobuf/map2.pb.h"
#include "protobuf/march.pb.h"

// The maps of the kingdoms: their tiles, marches and computer players.
namespace practice {

class Practice;
struct World;

// A march: on its way to the target, at work there, or on its way back.
struct March {
  protocol::MarchNtfInfo news;  // as it is sent to the players
  int server = 0;
  int attacks = 1;                   // number of attacks on a monster, one after another
  int64_t allies = 0;                // soldiers of allies who joined the rally
  int64_t workUntil = 0;             // server time in ms. 0: it walks. kUntilRecalled: it is stationed
  int64_t workSince = 0;             // start of gathering; 0: it doesn't gather
  std::optional<MapFight> fight;     // only during a fight
  bool beaten = false;               // it lost its fight, and returns as wounded
  std::map<int, int64_t> resources;  // what it brings back, by type
  std::map<int, int> items;

  zgame::Tile from() const { return {news.simplemarch().srcpos().xpos(), news.simplemarch().srcpos().ypos()}; }
  zgame::Tile to() const { return {news.dstx(), news.dsty()}; }
};
constexpr int64_t kUntilRecalled = INT64_MAX;
int64_t WalkTime(zgame::Tile from, zgame::Tile to);  // in milliseconds

struct Maps {
  // By server ID and position: the tiles that differ from the original map.
  std::map<std::pair<int, zgame::Tile>, protocol::ProTile> changed;
  std::map<std::pair<int, zgame::Tile>, int64_t> regrow;  // when a changed tile is restored, unless somebody holds it
  std::map<int, March> marches;                           // by ID
  int lastMarch = 0;
};

// A computer player. Those of kLords live around each player's city.
struct Lord {
  int64_t id;
  const char* name;
  const char* abbreviation;
  int alliance, god, icon;
  int64_t power;
};
extern const Lord kLords[3];
extern const Lord kKing;  // rules the kingdoms without a player as king; his city is in the second one
constexpr zgame::Tile kKingsCity{300, 300}, kRoyalTile{511, 511};
const Lord* LordOf(int64_t id);                                         // null if the ID isn't a computer player's
inline int64_t SoldiersOf(const Lord& lord) { return lord.power / 8; }  // in the same ratio as for a new player
inline constexpr const Lord& kAlly = kLords[0];                         // of every player: helps with queues, and chats

constexpr zgame::Tile kBoss{500, 500}, kInvaders{480, 520};  // where events take place
// The city of the player's lover (the ally), near the royal city of every kingdom.
constexpr zgame::Tile kLoverAt{kRoyalCity + 8, kRoyalCity + 2};

protocol::SimpleAlliance AllianceOf(int id);
constexpr int kAlliance = 1;  // the alliance that players can join

// Returns what others can see of a player or computer player.
protocol::SimpleUserInfo UserOf(const World& world, int64_t id);
// Returns the place of a player's city. For any other ID, returns that of the second kingdom's king.
protocol::TilePos HomeOf(const World& world, int64_t id);

// Returns whether the player or his alliance holds the land.
bool IsOurs(const protocol::UserInfo& user, const protocol::TileCommInfo& land);
bool IsOnMap(zgame::Tile tile);
// Returns whether the player's city can be on this tile: it must be empty, or land that nobody else holds.
bool IsFree(const World& world, const protocol::UserInfo& user, int server, zgame::Tile tile);
// Returns the tile for a new or relocated city: the wanted one, or else a free one as near as possible.
zgame::Tile FreeTileNear(const World& world, const protocol::UserInfo& user, int server, zgame::Tile wanted);
protocol::ServerTilePos PlaceOf(int server, zgame::Tile tile);
protocol::ProTile TileAt(const World& world, int server, zgame::Tile at);
int LandsOf(const World& world, const Role& role);  // the number of land tiles that the player holds
// Returns the amount that the march has gathered so far. The tile loses it when the march leaves.
int GatheredBy(const March& march, const protocol::ProTile& tile);
// Returns the ID of the tile's monster in PVEEnemyData, or 0. Monsters also guard temples that nobody holds.
int MonsterOn(const protocol::ProTile& tile);
protocol::ProTile Emptied(const protocol::ProTile& tile);  // the bare ground that is left
protocol::ProTile MonsterAt(zgame::Tile at, int level);
// Replaces a tile and sends it to all players.
void ChangeTile(Practice& practice, int server, zgame::Tile at, const protocol::ProTile& tile);
void ShowTile(Practice& practice, int server, zgame::Tile at);

// Returns whether a skill of the king is active for this alliance.
bool IsBlessed(const World& world, int server, int alliance, int skill);

}  // namespace practice
