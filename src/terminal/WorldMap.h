#pragma once
#include <optional>
#include <string>
#include <vector>

#include "host/MapLevel.h"
#include "terminal/Reading.h"

namespace terminal {

// What stands or walks on a map, with all that hangs on it.
struct Thing {
  Row row;
  zgame::Tile tile;  // of the world map
};

constexpr int kTileCells = 3;  // of the picture, for a tile's sign

bool IsWorldInView();

// The tiles around the middle of the view, each thing under its number, and beside them what is there.
// Tells which tile lies in the upper left corner.
Canvas PaintWorld(const std::vector<Thing>& things, int width, int height, zgame::Tile& corner);
void MoveWorld(int tilesRight, int tilesDown);

std::string NameOf(zgame::Tile tile);  // "121,200"
std::optional<zgame::Tile> ReadTile(const std::string& name);
bool TouchTile(zgame::Tile tile);

}  // namespace terminal
