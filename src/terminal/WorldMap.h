#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "host/Actor.h"
#include "host/MapLevel.h"
#include "terminal/Reading.h"

namespace terminal {

// What stands or walks on a map, with all that hangs on it.
struct Thing {
  Row row;
  zgame::Tile tile{};  // of the world map
  std::string mark{};  // there: whose it is, or where it walks
  bool walks = false;
};

// What there is on the world map: the player's armies, then whatever lies nearest to the middle of the view.
struct OnMap {
  zgame::Node node;
  zgame::CBaseActor actor;  // none for a menu
};
std::vector<OnMap> LookAtWorld();

// Tells of the things there whose they are, and of armies how long they still walk.
class Holders {
 public:
  void Tell(const zgame::CBaseActor& actor, Thing& thing);
  void Forget() { m_names.clear(); }

 private:
  Row NameOf(int64_t user);
  std::map<int64_t, zgame::Text> m_names;  // the game writes them, once it knows them
};

constexpr int kTileCells = 3;  // of the picture, for a tile's sign

bool IsWorldInView();

// The tiles around the middle of the view, each thing under its number, and beside them what is there.
// Tells which tile lies in the upper left corner.
Canvas PaintWorld(const std::vector<Thing>& things, int width, int height, int middleLine, zgame::Tile& corner);
void MoveWorld(int tilesRight, int tilesDown);

std::string NameOf(zgame::Tile tile);  // "121,200"
std::optional<zgame::Tile> ReadTile(const std::string& name);
std::optional<zgame::Tile> PlaceOnWorld(const zgame::Node& thing);  // none for what is no part of the map
bool GoToTile(zgame::Tile tile);                                    // true when it was far away
bool TouchTile(zgame::Tile tile);

}  // namespace terminal
