/*
 * Holds the map behind the pages as a tree of nodes, with one child of the root per layer, and
 * shows it through a camera that moves and scales the root. The handle reaches this state through
 * a weak pointer, so changes to a deleted map do nothing. All calls that move the camera end in
 * MoveCamera, which stores the move; Update advances it with each frame, and Level::Look applies
 * it to the root. Tiles become map points, and the reverse, through the functions at the top.
 */
#include "host/MapLevel.h"

#include "Enum/MainCity.h"
#include "Enum/Tile.h"
#include "Enum/Zorder.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/HeroBattle.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "host/OverallMap.h"
#include "host/ProgManager.h"
#include "host/Screen.h"
#include "host/Stage.h"
#include "host/ZGUtils.h"
#include "host/calls.h"

namespace zgame {
namespace {
constexpr double kTileWidth = 240, kTileHeight = 120;
constexpr double kCameraSeconds = 0.3;
constexpr double kOverallMapZoom = 0.3;  // at this zoom or less, the overall map replaces the world map
}  // namespace

// Format, from the lowest bit: 16 bits for y, 16 bits for x, then the god.
int64_t PackTile(Tile tile, int god) {
  // The casts to uint16_t keep the sign bits of a negative coordinate out of the fields above it.
  // Tile (3, 5) of god 2 becomes 2 * 2^32 + 3 * 65536 + 5 = 8590131205.
  return static_cast<int64_t>(god) << 32 | static_cast<int64_t>(static_cast<uint16_t>(tile.x)) << 16 |
         static_cast<uint16_t>(tile.y);
}
// The casts to int16_t cut off the higher fields and restore the sign, so coordinates survive from
// -32768 to 32767.
Tile UnpackTile(int64_t packed) { return {static_cast<int16_t>(packed >> 16), static_cast<int16_t>(packed)}; }
int UnpackGod(int64_t packed) { return static_cast<int>(packed >> 32); }
// The tiles are diamonds: a step in x goes 120 right and 60 down, a step in y 120 left and 60
// down. Tile (3, 1) is centered at (240, -240).
Point GetMapPosByTilePos(int x, int y) { return {(x - y) * kTileWidth / 2, -(x + y) * kTileHeight / 2}; }
// Solves the two equations of GetMapPosByTilePos for x and y. For (240, -240), across is 2 and
// down is 4, which gives tile (3, 1). Rounding maps the points inside a diamond to its center
// tile.
Tile GetTilePosFromMapPos(Point position) {
  const double across = position.x / (kTileWidth / 2), down = -position.y / (kTileHeight / 2);
  return {static_cast<int>(std::lround((down + across) / 2)), static_cast<int>(std::lround((down - across) / 2))};
}

struct CGameMapLevel::Level {
  // The root is also held by the map node of the screen, so it must be detached here, or the
  // deleted map would stay visible.
  ~Level() { m_root.removeFromParent(); }

  int m_kind = GameMapLevelType_None;
  int m_display = enWildMapNormalView;
  Node m_root = Node::create();
  std::vector<Node> m_layers;
  std::vector<Node> m_noScaleNodes;

  Point m_position;
  double m_zoom = 1;

  // The current camera move
  Point m_from, m_to;
  double m_fromZoom = 1, m_toZoom = 1, m_seconds = 0, m_elapsed = 0;
  bool m_moving = false;
  std::function<void()> m_atEnd;

  void Look(Point position, double zoom) {
    m_position = position;
    m_root.setScale(zoom);
    const Size screen = Screen_GetVisibleSize();
    // Puts `position` in the middle of the screen. With a width of 640, x = 240 and zoom 0.5, the
    // root goes to 320 - 120 = 200, and the point appears at 200 + 240 * 0.5 = 320.
    m_root.setPosition(screen.width / 2 - position.x * zoom, screen.height / 2 - position.y * zoom);
    if (zoom == m_zoom) return;
    m_zoom = zoom;
    // Cancels the scale of the root: at zoom 0.5, the nodes get scale 2. This replaces any scale
    // they had.
    for (Node& node : m_noScaleNodes) node.setScale(1 / zoom);
    if (m_kind == GameMapLevelType_Wild && zoom <= kOverallMapZoom) CZGUtils::GetOverallMapView().Show();
  }
};

std::shared_ptr<CGameMapLevel::Level> CGameMapLevel::create(int kind) {
  auto level = std::make_shared<Level>();
  level->m_kind = kind;
  for (int layer = 0; layer < enMapZorder_Count; ++layer) {
    level->m_layers.push_back(Node::create());
    // The index in m_layers is also the drawing order, so the enMapZorder_ values must run from 0
    // without gaps.
    level->m_root.addChild(level->m_layers.back(), layer);
  }
  if (kind == GameMapLevelType_City) {
    ImageView flag = ImageView::create();
    flag.setTag(kNationFlag);
    level->m_layers[enMapZorder_NormalUI].addChild(flag);
  }
  if (kind == GameMapLevelType_Wild) {
    const double size = CMapManager::GetInstance().GetMapSize();
    Node ground = CreateMapTouchArea({size * kTileWidth, size * kTileHeight});
    // The middle tile of the map. For 100 tiles per side, the area is 24000 by 12000, and its
    // position is that of tile (50, 50), which is (0, -6000).
    ground.setPosition(GetMapPosByTilePos(size / 2, size / 2));
    level->m_layers[enMapZorder_Bottom].addChild(ground);
  }
  Screen_GetMapNode().addChild(level->m_root);
  // m_kind must be set by now, because Look can already show the overall map if the start zoom is
  // low enough.
  level->Look({}, CMapManager::GetInstance().GetStartZoom());
  return level;
}

int CGameMapLevel::GetMapLevelType() const { return get() ? get()->m_kind : GameMapLevelType_None; }
int CGameMapLevel::GetMapDisplayType() const { return get() ? get()->m_display : enWildMapNormalView; }
void CGameMapLevel::SetMapDisplayType(int type) {
  if (get()) get()->m_display = type;
}
void CGameMapLevel::SetCityBuildings() {
  if (!get()) return;
  maincity_setCityBuildings();
  DockShop_InitShip();
}
void CGameMapLevel::ShowMainCityWalls() {
  if (get()) Note("ShowMainCityWalls");
}

void CGameMapLevel::SwitchWildMapLevelType(bool topBattle) {
  if (get()) Note("SwitchWildMapLevelType " + std::to_string(topBattle));
}
void CGameMapLevel::StopToShowMainMenuBar() {
  if (get()) Note(__func__);
}
void CGameMapLevel::SetCurrentServerScrollViewLimitArea() {
  if (get()) Note(__func__);
}

Node CGameMapLevel::GetRootNode() const { return get() ? get()->m_root : Node(); }
void CGameMapLevel::AddNode(const Node& node, int layer) {
  if (get() && layer >= 0 && layer < enMapZorder_Count) get()->m_layers[layer].addChild(node);
}
Node CGameMapLevel::GetNodeFromContainerByTag(int layer, int tag) const {
  return get() && layer >= 0 && layer < enMapZorder_Count ? get()->m_layers[layer].getChildByTag(tag) : Node();
}
void CGameMapLevel::SetSortScrollViewContainer() {
  if (!get()) return;
  for (Node& layer : get()->m_layers) {
    // A lower y gives a higher order: a node at y = -240 gets 240 and covers one at y = -120. The
    // order is set just once per call, so sort again after nodes were added or moved.
    for (Node& node : layer.getChildren()) node.setLocalZOrder(-static_cast<int>(node.getPositionY()));
  }
}
void CGameMapLevel::AddNodeToNoScaleNodes(const Node& node) {
  if (get()) get()->m_noScaleNodes.push_back(node);
}
void CGameMapLevel::ClearNoScaleNodes() {
  if (get()) get()->m_noScaleNodes.clear();
}

void CGameMapLevel::SetToCamera(Point position, bool animated) {
  // Keeps the zoom of this moment, so a zoom that is still running ends here.
  MoveCamera(position, GetZoom(), animated ? kCameraSeconds : 0);
}
void CGameMapLevel::SetToCamera(int tileX, int tileY, bool animated) {
  SetToCamera(GetMapPosByTilePos(tileX, tileY), animated);
}
void CGameMapLevel::LookAt(Point onScreen) { SetToCamera(GetRootNode().convertToNodeSpace(onScreen), false); }
void CGameMapLevel::MoveCamera(Point position, double zoom, double seconds, std::function<void()> atEnd) {
  if (!get()) return;
  Level& level = *get();
  // Starts from what is on the screen now, so a move that interrupts another one continues without
  // a jump. The callback of the interrupted move is replaced and never called.
  level.m_from = level.m_position;
  level.m_fromZoom = level.m_zoom;
  level.m_to = position;
  level.m_toZoom = zoom;
  level.m_seconds = seconds;
  level.m_elapsed = 0;
  level.m_moving = true;
  level.m_atEnd = std::move(atEnd);
  // Without a duration, the camera has arrived and `atEnd` has run before this function returns.
  if (seconds <= 0) Update(0);
}
void CGameMapLevel::StopCamera() {
  if (!get()) return;
  get()->m_moving = false;
  get()->m_atEnd = nullptr;
}
Point CGameMapLevel::GetCameraPosition() const { return get() ? get()->m_position : Point(); }
// The default of 1 also keeps the division in MoveCameraByOffset valid when there is no map.
double CGameMapLevel::GetZoom() const { return get() ? get()->m_zoom : 1; }
void CGameMapLevel::MoveCameraByOffset(Point onScreen, double seconds) {
  const double zoom = GetZoom();
  const Point at = GetCameraPosition();
  // The camera goes the opposite way, and distances on the screen grow by 1 / zoom on the map: 50
  // to the right at zoom 0.5 moves the camera 100 to the left.
  MoveCamera({at.x - onScreen.x / zoom, at.y - onScreen.y / zoom}, zoom, seconds);
}
bool CGameMapLevel::IsCameraMoving() const { return get() && get()->m_moving; }
Point CGameMapLevel::GetMapPosByScreenPos(Point onScreen) const { return GetRootNode().convertToNodeSpace(onScreen); }
Tile CGameMapLevel::GetCurCenterTilePos() const { return GetTilePosFromMapPos(GetCameraPosition()); }
void CGameMapLevel::PlayMapClickFocusAnim(int tileX, int tileY, bool show) {
  if (get()) Note("PlayMapClickFocusAnim " + std::to_string(tileX) + " " + std::to_string(tileY));
}

void CGameMapLevel::PlayResCleanSeEffect(Point) {
  if (get()) Note(__func__);
}

void CGameMapLevel::Update(double seconds) {
  if (!get() || !get()->m_moving) return;
  Level& level = *get();
  level.m_elapsed += seconds;
  const double part = level.m_seconds > 0 ? std::min(level.m_elapsed / level.m_seconds, 1.0) : 1;
  // std::lerp returns exactly the target at 1, and exactly the common value if both ends are
  // equal. So a move without zoom keeps the zoom identical, and Look skips the scaling of nodes.
  level.Look({std::lerp(level.m_from.x, level.m_to.x, part), std::lerp(level.m_from.y, level.m_to.y, part)},
             std::lerp(level.m_fromZoom, level.m_toZoom, part));
  if (part < 1) return;
  level.m_moving = false;
  // The callback is taken out and m_moving is cleared before the call, so the callback can start
  // another move without losing it. Nothing may use `level` afterwards, because the callback could
  // delete the map.
  if (auto atEnd = std::exchange(level.m_atEnd, nullptr)) atEnd();
}

// The camera moves first and WorldMap_AskWhenMoved runs last, so it sees the camera position of
// this frame.
void Actors_Update(double seconds) {
  CGameLogic::GetInstance().GetCurGameMapLevel().Update(seconds);
  CActorManger::GetInstance().Update(seconds);
  CHeroBattle::GetInstance().Update(seconds);
  CStage::GetInstance().Update(seconds);
  CProgManager::GetInstance().RemoveEndedMarches();
  WorldMap_AskWhenMoved();
}

}  // namespace zgame
