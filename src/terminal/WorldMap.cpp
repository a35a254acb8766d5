/*
 * Turns the game's world map into text: a grid of tiles on the left, and a list of the nearest
 * objects with a legend on the right. LookAtWorld collects the map's nodes in order of importance,
 * Holders::Tell adds level, owner and activity to the row of a thing, and PaintWorld draws the
 * things with their numbers. PaintWorld also hands back the corner tile, which relates a place in
 * the picture to a tile. The remaining functions move the view, tap tiles, and convert between
 * tiles, their names and nodes.
 */
#include "terminal/WorldMap.h"

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <numbers>
#include <ranges>
#include <set>

#include "Enum/Team.h"
#include "Enum/Tile.h"
#include "Enum/Zorder.h"
#include "SceneMap/tile/TileFunctions.h"
#include "SeaPVP/Battle.h"
#include "UISystem/PlayerNames.h"
#include "core/Time.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Clock.h"
#include "host/GameLogic.h"
#include "host/MapManager.h"
#include "host/MarchLine.h"
#include "host/Screen.h"
#include "host/ZGUtils.h"
#include "protobuf/map2.pb.h"

namespace terminal {
namespace {
zgame::CGameMapLevel Level() { return zgame::CGameLogic::GetInstance().GetCurGameMapLevel(); }

// How the ground of a tile looks in the picture and in the legend.
struct Sign {
  std::string_view sign, legend{};
  Look look = Look::Faint;
  // Lets PaintWorld keep the signs in a set, so that each one gets a single entry in the legend.
  friend auto operator<=>(const Sign&, const Sign&) = default;
};
// The order matters: tiles beyond the edge are blank and are never looked up, and poison hides the
// kind of ground beneath it. Signs without a legend are left out of the explanation below the
// list.
Sign SignOf(zgame::Tile tile) {
  const int size = zgame::CMapManager::GetInstance().GetMapSize();
  if (tile.x < 0 || tile.y < 0 || tile.x >= size || tile.y >= size) return {"   "};
  if (!SeaBattle_IsSafe(tile)) return {"%%%", "% poison", Look::Missing};
  switch (zgame::CZGUtils::GetGIDFromTile(tile.x, tile.y)) {
    case enGround_Water:
    case enPlusMapGIDSeaBattleSeaTile: return {"~~~", "~ sea"};
    case enGround_Hill:
    case enPlusMapGIDOlmpusCenterMountainTile: return {" ^ ", "^ hill"};
    case enGround_Forest: return {" & ", "& wood"};
    case enGround_Desert: return {" : ", ": sand"};
    case enPlusMapGIDUnOpenedRegion:
    case enPlusMapGIDOlmpusCloudTile: return {"///", "/ fog"};
    default: return {" . "};
  }
}

constexpr char kOwn[] = "*", kAlly[] = "+", kOther[] = "!";

// An ID of 0 means nobody, so it must not match even if the account has no ID yet.
bool IsMine(int64_t user) { return user > 0 && user == zgame::CAccountData::GetInstance().GetPlayerUserID(); }
bool IsOwnArmy(const zgame::CBaseActor& actor) {
  return IsMine(zgame::CArmy(actor).GetArmyData().GetSubParam().GetInt64("UserID"));
}

const char* ArrowOf(zgame::Tile from, zgame::Tile to) {
  constexpr const char* kArrows[] = {"→", "↘", "↓", "↙", "←", "↖", "↑", "↗"};
  // The angle in eighths of a turn, from -4 to 4, with y growing downwards. From 10,10 to 10,5 it
  // is -2, and (-2 + 8) % 8 = 6 selects "↑". Both -4 and 4 end at "←".
  const double eighths = std::atan2(to.y - from.y, to.x - from.x) * 4 / std::numbers::pi;
  return kArrows[(std::lround(eighths) + 8) % 8];
}

// Paints the lines on the map, such as the way to the last safe water, as an arrow on each tile.
void PaintLines(Canvas& canvas, zgame::Tile corner, int columns, int height) {
  for (const zgame::Node& layer : Level().GetRootNode().getChildren())
    for (const zgame::Node& node : layer.getChildren()) {
      if (layer.getLocalZOrder() != enMapZorder_MarchLine || node.getKind() != zgame::WidgetKind::Node || !node.isVisible())
        continue;
      const zgame::CMarchLine line(node);
      const zgame::Tile from = zgame::GetTilePosFromMapPos(line.GetStart()), to = zgame::GetTilePosFromMapPos(line.GetEnd());
      // One step for each tile along the longer axis, and at least one, so that the division below
      // is valid if both ends share a tile. From 0,0 to 4,2 the steps are 1,1 then 2,1 then 3,2
      // and 4,2. The start gets no arrow, and the end gets the X.
      const int steps = std::max({std::abs(to.x - from.x), std::abs(to.y - from.y), 1});
      for (int step = 1; step <= steps; ++step) {
        const int x = from.x + std::lround(double(to.x - from.x) * step / steps) - corner.x;
        const int y = from.y + std::lround(double(to.y - from.y) * step / steps) - corner.y;
        if (x >= 0 && y >= 0 && x < columns && y < height)
          canvas.put(x * kTileCells, y, std::string(" ") + (step < steps ? ArrowOf(from, to) : "X") + " ", Look::New,
                     kGround);
      }
    }
}

// Returns the name of the object on a tile, without the other texts of its label. If there is none, returns the coordinates.
std::string TargetAt(zgame::Tile tile) {
  const zgame::CWildMapBuilding building = zgame::CActorManger::GetInstance().FindWildMapBuildingByTilePos(tile.x, tile.y);
  // The most specific node comes first; the whole building is the last resort.
  for (const zgame::Node& name : {zgame::Node(building.GetCommShowLayer()).getChildByName("Name"),
                                  building.GetNode().getChildByName("Picture"), building.GetNode()})
    if (const Row there = ReadRow(name); !there.empty()) return there.front().text;
  return NameOf(tile);
}

// Returns the level of the monsters if there are any, otherwise that of the resource. Tell shows
// no level for 0.
int LevelOf(const zgame::CWildMapBuilding& building) {
  const protocol::ProTile& tile = *building.GetTile();
  return tile.rebel().ismonster() ? tile.rebel().level() : tile.res().level();
}

// Returns what an army does. On its return march, this is the result of its battle.
Piece ActivityOf(const zgame::CArmy& army) {
  if (army.IsCurrentActionAt(enActionState_Attack) || army.IsCurrentActionAt(enActionState_Siege))
    return {"fights", Look::Strong};
  if (army.IsCurrentActionAt(enActionState_Scout)) return {"scouts"};
  // Must be tested before the victory: a beaten army can be on its way back from a fight as well,
  // and would be reported as the winner.
  if (army.IsArmyDead() || army.GetSpecialTeamResID() == kWoundedTeam) return {"beaten", Look::Missing};
  if (army.GetFightData() && army.GetMission() == enMissionType_FightGoBack) return {"has won", Look::Good};
  return {};
}

// Needs a row with at least one piece, the army's name, because its look and text are changed in
// place. An army on the move gets an arrow as its mark instead of the sign of its owner, so
// ownership then shows only in the bold name.
void DescribeArmy(const zgame::CArmy& army, Thing& thing) {
  const zgame::ZGProperty march = army.GetArmyData().GetSubParam();
  const bool mine = IsMine(march.GetInt64("UserID"));
  const zgame::Tile from{march.GetInt("SrcTilePosX"), march.GetInt("SrcTilePosY")};
  const zgame::Tile to{march.GetInt("EndTilePosX"), march.GetInt("EndTilePosY")};
  if (mine) thing.row.front().look = Look::Strong;
  const bool marches = march.GetInt("ProgID") > 0;  // the defenders of a place don't march
  if (marches && march.GetString("DstName").empty()) thing.row.front().text += " > " + TargetAt(to);
  thing.mark = mine ? kOwn : kOther;
  if (const Piece activity = ActivityOf(army); !activity.text.empty()) thing.row.push_back(activity);
  if (!marches || !army.IsCurrentActionAt(enActionState_Move)) return;
  thing.walks = true;
  thing.mark = ArrowOf(from, to);
  // ProgEnd is in milliseconds: 90500 ahead of the server's time gives 90.5 seconds. The text
  // shows the time for every moving army, but the piece carries the seconds only for the player's
  // own.
  const double left = static_cast<double>(march.GetInt64("ProgEnd") - zgame::ServerTime()) / 1000;
  if (left > 0) thing.row.push_back({.text = WithoutHours(GetFormatTimeString(left)), .seconds = mine ? left : 0});
}
}  // namespace

std::vector<OnMap> LookAtWorld() {
  // Nodes in the scene don't know their actors, so these are found by the widget that both share.
  // Nodes without an actor, such as decorations, get an empty one.
  std::map<zgame::Widget*, zgame::CBaseActor> actors;
  for (const zgame::CBaseActor& actor : zgame::CActorManger::GetInstance().GetWildMapActors())
    actors.emplace(actor.GetNode().widget(), actor);
  const auto [x, y] = Level().GetCameraPosition();
  std::vector<std::pair<double, OnMap>> near;
  for (const zgame::Node& layer : Level().GetRootNode().getChildren())
    for (const zgame::Node& node : layer.getChildren()) {
      const auto actor = actors.find(node.widget());
      const OnMap thing{node, actor == actors.end() ? zgame::CBaseActor() : actor->second};
      const double distance = std::hypot(node.getPositionX() - x, node.getPositionY() - y);
      // Own armies count as distance 0, so they come first however far away they are, and are the
      // last to drop out of a list that is too short. The stable sort keeps things with equal
      // distances in the order of the scene.
      near.emplace_back(IsOwnArmy(thing.actor) ? 0 : distance, thing);
    }
  std::ranges::stable_sort(near, {}, &std::pair<double, OnMap>::first);
  std::vector<OnMap> things;
  for (const auto& [distance, thing] : near) things.push_back(thing);
  return things;
}

Row Holders::NameOf(int64_t user) {
  // Each player keeps one Text in m_names. If the name isn't known yet, the row may be empty, and
  // a later call reads the same Text again.
  const auto [known, isNew] = m_names.try_emplace(user, zgame::Text::create());
  const zgame::Text name = known->second;
  // A known player may have joined the alliance meanwhile. For unknown ones, don't repeat the request.
  if (isNew || zgame::CAccountData::GetInstance().GetSimpleUserInfo(user)) CommUIFunc_SetTextUserInfo(name, user, "", true);
  return ReadRow(name);
}

// Like DescribeArmy, needs a row that isn't empty. Armies are handled there completely; the rest
// is for buildings and other places. Without a holder, the thing keeps the mark it had.
void Holders::Tell(const zgame::CBaseActor& actor, Thing& thing) {
  if (actor.GetType() == enActorType_Army) return DescribeArmy(zgame::CArmy(actor), thing);
  const zgame::CWildMapBuilding building(actor);
  if (const int level = LevelOf(building)) thing.row.push_back({"Lv." + std::to_string(level)});
  if (building.GetInRebelState()) thing.row.push_back({"monsters"});
  const int64_t holder = TileMenu_Holder({.kind = building.GetType(), .object = building});
  if (holder <= 0) return;
  const bool mine = IsMine(holder);
  Row name = mine ? Row{{"yours", Look::Strong}} : NameOf(holder);
  // Membership in the alliance is recognized by the color of the name. While the name is still
  // missing, the holder counts as a stranger.
  const bool ally = !name.empty() && name.front().look == Look::Good;
  thing.mark = mine ? kOwn : ally ? kAlly : kOther;
  if (mine) thing.row.front().look = Look::Strong;
  // For a city, only the mark and the look tell whose it is; the holder isn't added to its row.
  if (building.GetType() != enActorType_WildCityBuilding) std::ranges::move(name, std::back_inserter(thing.row));
}

bool IsWorldInView() { return Level().GetMapLevelType() == zgame::GameMapLevelType_Wild; }

Canvas PaintWorld(const std::vector<Thing>& things, int width, int height, int middleLine, zgame::Tile& corner) {
  const zgame::Tile middle = Level().GetCurCenterTilePos();
  // The map gets 11/20 of the width, rounded down to whole tiles: of 120 cells, 66 are available
  // to it. The list takes the rest after a gap of two cells.
  const int columns = width * 11 / 20 / kTileCells;
  corner = {middle.x - columns / 2, middle.y - middleLine};
  Canvas canvas(width);
  std::set<Sign> ground;
  for (int y = 0; y < height; ++y)
    for (int x = 0; x < columns; ++x) {
      // insert returns the equal sign if there already is one, so the set ends up with the signs
      // that occur in this picture.
      const Sign sign = *ground.insert(SignOf({corner.x + x, corner.y + y})).first;
      canvas.put(x * kTileCells, y, sign.sign, sign.look, kGround);
    }
  PaintLines(canvas, corner, columns, height);

  for (const Thing& thing : things | std::views::reverse) {  // the first ones must be on top
    const int x = thing.tile.x - corner.x, y = thing.tile.y - corner.y, number = thing.row.front().number;
    if (x < 0 || y < 0 || x >= columns || y >= height) continue;
    // Things without a number can't be tapped and appear as "o". The mark is added only if the
    // number leaves room for it: 7 becomes "7*". The size is checked before the mark is added,
    // because an arrow has several bytes but takes one cell.
    std::string sign = number ? std::to_string(number) : "o";
    if (sign.size() < kTileCells) sign += thing.mark;
    // Clears the tile first, so that nothing of the ground or of a thing below shows beside a
    // short sign.
    canvas.put(x * kTileCells, y, "   ");
    canvas.put(x * kTileCells, y, sign, thing.row.front().look, number);
  }

  const int left = columns * kTileCells + 2;
  Canvas list(width - left);
  Flow flow(list, width - left);
  const zgame::CAccountData& account = zgame::CAccountData::GetInstance();
  const int server = account.GetCurrentViewServerID();
  const bool abroad = server != account.GetLocationServerID();
  flow.write("Around " + NameOf(middle) + (abroad ? " in kingdom " + std::to_string(server) : ""), Look::Strong);
  flow.endLine();
  // The last two lines are reserved for the legend of the ground and that of the marks. A row can
  // take several lines, so the loop checks the height of the list instead of counting things, and
  // the copy cuts off what is too long.
  const int shown = std::max(height - 2, 0);
  for (const Thing& thing : things) {
    if (list.height() >= shown) break;
    Write(thing.row, flow);
    if (!thing.walks) flow.write(NameOf(thing.tile), Look::Faint);
    flow.endLine();
  }
  canvas.copy(list, 0, shown, left, 0);
  int x = left;
  for (const Sign& sign : ground) {
    canvas.put(x, shown, sign.legend, sign.look);
    if (!sign.legend.empty()) x += WidthOf(sign.legend) + 2;
  }
  canvas.put(left, height - 1, "* yours  + allies'  ! others'", Look::Faint);
  return canvas;
}

void MoveWorld(int tilesRight, int tilesDown) {
  if (!zgame::Screen_IsAtHand(zgame::Screen_GetMapNode())) return;
  const auto [x, y] = Level().GetCurCenterTilePos();
  // Tiles run from 0 to size - 1. A move beyond the edge stops there: from x = 5, twelve tiles to
  // the left lead to 0.
  const int last = zgame::CMapManager::GetInstance().GetMapSize() - 1;
  Level().SetToCamera(std::clamp(x + tilesRight, 0, last), std::clamp(y + tilesDown, 0, last), false);
}

std::string NameOf(zgame::Tile tile) { return std::to_string(tile.x) + "," + std::to_string(tile.y); }

std::optional<zgame::Tile> ReadTile(const std::string& name) {
  zgame::Tile tile;
  int end = 0;
  // %n isn't counted in the result, so 2 means that both numbers were read. The end must also be
  // the end of the name: "121,200" is a tile, but "121,200x" isn't. A number with five digits
  // fails at the comma.
  if (std::sscanf(name.c_str(), "%4d,%4d%n", &tile.x, &tile.y, &end) != 2) return {};
  return end == static_cast<int>(name.size()) ? std::optional(tile) : std::nullopt;
}

std::optional<zgame::Tile> PlaceOnWorld(const zgame::Node& thing) {
  const zgame::Node map = zgame::Screen_GetMapNode();
  // Climbs to the map's node. If the top is reached without meeting it, the thing belongs to a
  // page and has no tile.
  zgame::Node above = thing;
  while (above && above != map) above = above.getParent();
  if (!IsWorldInView() || !above) return {};
  return zgame::GetTilePosFromMapPos(Level().GetRootNode().convertToNodeSpace(thing.convertToWorldSpace({0, 0})));
}

// Returns true only if the view has really moved. With 100,100 in the middle, 112,95 is near
// enough and nothing happens, while 113,100 moves the view. The final comparison covers a camera
// that stays where it was.
bool GoToTile(zgame::Tile tile) {
  constexpr int kInView = 12;
  const zgame::Tile middle = Level().GetCurCenterTilePos();
  const int right = tile.x - middle.x, down = tile.y - middle.y;
  if (std::max(std::abs(right), std::abs(down)) <= kInView || !zgame::Screen_IsAtHand(zgame::Screen_GetMapNode()))
    return false;
  MoveWorld(right, down);
  return Level().GetCurCenterTilePos() != middle;
}
bool TouchTile(zgame::Tile tile) {
  // The order prevents a tap on another kind of map, where the position would mean something else.
  return IsWorldInView() && zgame::Screen_TapMap(zgame::GetMapPosByTilePos(tile.x, tile.y));
}

}  // namespace terminal
