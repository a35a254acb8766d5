#pragma once
#include <functional>
#include <memory>

#include "host/Geometry.h"

namespace zgame {

class Node;

enum : int {
  GameMapLevelType_None,
  GameMapLevelType_City,
  GameMapLevelType_Wild,
  GameMapLevelType_Begin,
  GameMapLevelType_GeneralFight,
};

// A tile of the world map. The functions below convert between tiles and points of the map.
struct Tile {
  int x = 0, y = 0;
  auto operator<=>(const Tile&) const = default;
};
int64_t PackTile(Tile tile, int god = 0);  // the format in messages and effects; `god` is the god of the tile's owner
Tile UnpackTile(int64_t packed);
int UnpackGod(int64_t packed);
Point GetMapPosByTilePos(int x, int y);
Tile GetTilePosFromMapPos(Point mapPosition);

// The map behind the pages, such as the city or the world map. CGameLogic creates and deletes it; a handle to a deleted map
// is empty. Objects on it have map positions. The camera shows a part of the map and can zoom.
class CGameMapLevel {
 public:
  struct Level;
  static std::shared_ptr<Level> create(int kind);

  CGameMapLevel() = default;
  explicit CGameMapLevel(const std::shared_ptr<Level>& level) : m_level(level) {}
  explicit operator bool() const { return !m_level.expired(); }

  int GetMapLevelType() const;
  int GetMapDisplayType() const;  // enWildMapNormalView or enWildMapSmallView; doesn't depend on the zoom here
  void SetMapDisplayType(int type);
  void SetCityBuildings();  // lets the game add the buildings of the city and the ship at the dock
  // The next four functions only leave a note here.
  void ShowMainCityWalls();
  void SwitchWildMapLevelType(bool topBattle);  // shows the ground of the top battle or the normal one
  void StopToShowMainMenuBar();                 // shows the main menu bar again, which is hidden while the map moves
  void SetCurrentServerScrollViewLimitArea();   // limits the camera to the map of the kingdom in view

  // `layer`: enMapZorder_...
  Node GetRootNode() const;
  void AddNode(const Node& node, int layer);
  Node GetNodeFromContainerByTag(int layer, int tag) const;
  void SetSortScrollViewContainer();             // draws objects that are lower on the screen in front of others
  void AddNodeToNoScaleNodes(const Node& node);  // the node keeps its size when the map zooms
  void ClearNoScaleNodes();

  // The camera. Its position is the point of the map in the middle of the screen.
  void SetToCamera(Point mapPosition, bool animated);
  void SetToCamera(int tileX, int tileY, bool animated);
  void LookAt(Point onScreen);  // moves this point of the screen to the middle
  void MoveCamera(Point mapPosition, double zoom, double seconds, std::function<void()> atEnd = {});
  void StopCamera();  // stops at the current position and drops the callback of the move
  Point GetCameraPosition() const;
  double GetZoom() const;
  void MoveCameraByOffset(Point onScreen, double seconds);  // moves the visible map by this distance on the screen
  bool IsCameraMoving() const;
  Tile GetCurCenterTilePos() const;
  Point GetMapPosByScreenPos(Point onScreen) const;
  void PlayMapClickFocusAnim(int tileX, int tileY, bool show);
  void PlayResCleanSeEffect(Point mapPosition);  // after monsters have left a resource

  void Update(double seconds);

 private:
  Level* get() const { return m_level.lock().get(); }  // valid as long as CGameLogic holds the map
  std::weak_ptr<Level> m_level;
};

// Creates a touch area on the world map. A tap reports the tile to the game, and a moving finger drags the map.
Node CreateMapTouchArea(Size size);

void WorldMap_AskWhenMoved();        // requests the tiles around the camera when it has stopped at another tile
void Actors_Update(double seconds);  // advances the camera and everything on the map by one frame

}  // namespace zgame
