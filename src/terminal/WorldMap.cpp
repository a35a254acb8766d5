#include "terminal/WorldMap.h"

#include <algorithm>
#include <cstdio>

#include "Enum/Tile.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"

namespace terminal {
namespace {
zgame::CGameMapLevel Level() { return zgame::CGameLogic::GetInstance().GetCurGameMapLevel(); }

const char* SignOf(int x, int y) {
  const int size = zgame::CMapManager::GetInstance().GetMapSize();
  if (x < 0 || y < 0 || x >= size || y >= size) return "   ";
  switch (zgame::CZGUtils::GetGIDFromTile(x, y)) {
    case enGround_Water:
    case enPlusMapGIDSeaBattleSeaTile: return "~~~";
    case enGround_Hill:
    case enPlusMapGIDOlmpusCenterMountainTile: return " ^ ";
    case enGround_Forest: return " & ";
    case enGround_Desert: return " : ";
    case enPlusMapGIDUnOpenedRegion:
    case enPlusMapGIDOlmpusCloudTile: return "///";
    default: return " . ";
  }
}
}  // namespace

bool IsWorldInView() { return Level().GetMapLevelType() == zgame::GameMapLevelType_Wild; }

Canvas PaintWorld(const std::vector<Thing>& things, int width, int height, zgame::Tile& corner) {
  const zgame::Tile middle = Level().GetCurCenterTilePos();
  const int columns = width * 3 / 5 / kTileCells;
  corner = {middle.x - columns / 2, middle.y - height / 2};
  Canvas canvas(width);
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < columns; ++x)
      canvas.put(x * kTileCells, y, SignOf(corner.x + x, corner.y + y), Look::Faint, kGround);

  for (const Thing& thing : things) {
    const int x = thing.tile.x - corner.x, y = thing.tile.y - corner.y, number = thing.row.front().number;
    if (x < 0 || y < 0 || x >= columns || y >= height) continue;
    const std::string sign = number ? std::to_string(number) : "*";
    canvas.put(x * kTileCells, y, std::string(kTileCells, ' ').replace(0, sign.size(), sign), thing.row.front().look, number);
  }

  const int left = columns * kTileCells + 2;
  Canvas list(width - left);
  Flow flow(list, width - left);
  flow.write("Around " + NameOf(middle), Look::Strong);
  flow.endLine();
  for (const Thing& thing : things) {
    if (list.height() >= height) break;
    Write(thing.row, flow);
    flow.write(NameOf(thing.tile), Look::Faint);
    flow.endLine();
  }
  canvas.copy(list, 0, height, left, 0);
  if (list.height() < height) canvas.put(left, height - 1, "~ sea  ^ hill  & wood  : sand", Look::Faint);
  return canvas;
}

void MoveWorld(int tilesRight, int tilesDown) {
  const auto [x, y] = Level().GetCurCenterTilePos();
  const int last = zgame::CMapManager::GetInstance().GetMapSize() - 1;
  Level().SetToCamera(std::clamp(x + tilesRight, 0, last), std::clamp(y + tilesDown, 0, last), false);
}

std::string NameOf(zgame::Tile tile) { return std::to_string(tile.x) + "," + std::to_string(tile.y); }

std::optional<zgame::Tile> ReadTile(const std::string& name) {
  zgame::Tile tile;
  int end = 0;
  if (std::sscanf(name.c_str(), "%4d,%4d%n", &tile.x, &tile.y, &end) != 2) return {};
  return end == static_cast<int>(name.size()) ? std::optional(tile) : std::nullopt;
}

bool TouchTile(zgame::Tile tile) { return IsWorldInView() && zgame::Screen_TapMap(zgame::GetMapPosByTilePos(tile.x, tile.y)); }

}  // namespace terminal
