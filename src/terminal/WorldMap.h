#pragma once
#include <map>
#include <optional>
#include <string>
#include <vector>

#include "host/Actor.h"
#include "host/MapLevel.h"
#include "terminal/Reading.h"

namespace terminal {

// An object or army on the map, with the texts of its label.
struct Thing {
  Row row;
  zgame::Tile tile{};  // on the world map
  std::string mark{};  // on the world map: a sign for its owner, or the direction of a march
  bool walks = false;
};

// A node on the map, such as a building, an army or a menu.
struct OnMap {
  zgame::Node node;
  zgame::CBaseActor actor;  // only for buildings and armies on the world map
};
// Returns the player's armies, then all other objects, beginning with those nearest to the middle of the view.
std::vector<OnMap> LookAtWorld();

// Adds details to the objects on the world map: the owner and level, or what an army does and how long it still marches.
class Holders {
 public:
  void Tell(const zgame::CBaseActor& actor, Thing& thing);
  void Forget() { m_names.clear(); }

 private:
  Row NameOf(int64_t user);
  std::map<int64_t, zgame::Text> m_names;  // the game fills in each name when it knows it
};

constexpr int kTileCells = 3;  // width of a tile in the picture, in characters

bool IsWorldInView();

// Paints the tiles around the middle of the view, with numbers for the objects on them, and a list of the objects beside
// them. Sets `corner` to the upper left tile.
Canvas PaintWorld(const std::vector<Thing>& things, int width, int height, int middleLine, zgame::Tile& corner);
void MoveWorld(int tilesRight, int tilesDown);

std::string NameOf(zgame::Tile tile);  // "121,200"
std::optional<zgame::Tile> ReadTile(const std::string& name);
std::optional<zgame::Tile> PlaceOnWorld(const zgame::Node& thing);  // nullopt if the node isn't part of the world map
bool GoToTile(zgame::Tile tile);  // returns whether the view has moved, because the tile was far away
bool TouchTile(zgame::Tile tile);

}  // namespace terminal
