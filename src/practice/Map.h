#pragma once
#include <optional>

#include "host/MapLevel.h"
#include "practice/Fights.h"
#include "protobuf/map2.pb.h"
#include "protobuf/march.pb.h"

namespace practice {

struct World;

// A march: on its way there, at work, or on its way home.
struct March {
  protocol::MarchNtfInfo news;       // what its owner knows of it
  int server = 0;
  int attacks = 1;                   // in a row, on a monster
  int64_t allies = 0;                // soldiers who come along in a rally
  int64_t workUntil = 0;             // 0: it walks. kUntilRecalled: it stays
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

protocol::ProTile TileAt(const World& world, int server, zgame::Tile at);

}  // namespace practice
