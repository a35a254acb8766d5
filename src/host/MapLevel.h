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

// A tile of the world map, and the way between tiles and points of the map.
struct Tile {
  int x = 0, y = 0;
  auto operator<=>(const Tile&) const = default;
};
int64_t PackTile(Tile tile, int god = 0);  // as messages and effects carry it, with the god of who holds it
Tile UnpackTile(int64_t packed);
int UnpackGod(int64_t packed);
Point GetMapPosByTilePos(int x, int y);
Tile GetTilePosFromMapPos(Point mapPosition);

// The map under the pages: the city, the world, a battlefield. CGameLogic makes and deletes it; a handle to a deleted
// level is empty. What stands on it has positions of the map; the camera shows a part of it, larger or smaller.
class CGameMapLevel {
 public:
  struct Level;
  static std::shared_ptr<Level> create(int kind);

  CGameMapLevel() = default;
  explicit CGameMapLevel(const std::shared_ptr<Level>& level) : m_level(level) {}
  explicit operator bool() const { return !m_level.expired(); }

  int GetMapLevelType() const;
  int GetMapDisplayType() const;  // enWildMapNormalView, or from afar enWildMapSmallView
  void SetMapDisplayType(int type);
  void SetCityBuildings();  // has the city fill itself
  void ShowMainCityWalls();
  void SwitchWildMapLevelType(bool topBattle);  // the ground of the world map becomes that of the top battle, or the usual
  void StopToShowMainMenuBar();                 // a moving map hides the menu bar; now it shows again
  void SetCurrentServerScrollViewLimitArea();   // the camera goes no further than the map of the server in view

  // Layers are those of enMapZorder_.
  Node GetRootNode() const;
  void AddNode(const Node& node, int layer);
  Node GetNodeFromContainerByTag(int layer, int tag) const;
  void SetSortScrollViewContainer();             // what stands lower on the screen is drawn in front
  void AddNodeToNoScaleNodes(const Node& node);  // keeps its size while the map zooms
  void ClearNoScaleNodes();

  // The camera looks at a point of the map.
  void SetToCamera(Point mapPosition, bool animated);
  void SetToCamera(int tileX, int tileY, bool animated);
  void LookAt(Point onScreen);  // brings what shows there to the middle
  void MoveCamera(Point mapPosition, double zoom, double seconds, std::function<void()> atEnd = {});
  void StopCamera();  // where it is; what was to follow the move does not happen
  Point GetCameraPosition() const;
  double GetZoom() const;
  void MoveCameraByOffset(Point onScreen, double seconds);  // what the screen shows moves by that much
  bool IsCameraMoving() const;
  Tile GetCurCenterTilePos() const;
  Point GetMapPosByScreenPos(Point onScreen) const;
  void PlayMapClickFocusAnim(int tileX, int tileY, bool show);
  void PlayResCleanSeEffect(Point mapPosition);  // monsters have left a resource

  void Update(double seconds);

 private:
  Level* get() const { return m_level.lock().get(); }  // the game logic holds it
  std::weak_ptr<Level> m_level;
};

// Takes touches on the world map. The game hears which tile was tapped; a finger that moves takes the map with it.
Node CreateMapTouchArea(Size size);

void WorldMap_AskWhenMoved();        // the server, for the part of the world map on which the camera rests
void Actors_Update(double seconds);  // the camera and whoever walks on the map, once a frame

}  // namespace zgame
