#pragma once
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

// The map under the pages: the city, the world, a battlefield. CGameLogic makes and deletes it; a handle to a deleted
// level is empty. What stands on it has positions of the map; the camera shows a part of it, larger or smaller.
class CGameMapLevel {
 public:
  struct Level;

  CGameMapLevel() = default;
  explicit CGameMapLevel(const std::shared_ptr<Level>& level) : m_level(level) {}
  explicit operator bool() const { return !m_level.expired(); }
  bool operator==(const CGameMapLevel& other) const { return m_level.lock() == other.m_level.lock(); }

  int GetMapLevelType() const;
  void SetCityBuildings();  // has the city fill itself

  // Layers are those of enMapZorder_.
  void AddNode(const Node& node, int layer);
  Node GetNodeFromContainerByTag(int layer, int tag) const;
  void SetSortScrollViewContainer();         // draws what stands lower on the screen in front
  void AddNodeToNoScaleNodes(const Node& node);  // keeps its size while the map zooms
  void ClearNoScaleNodes();
  void ShowMainCityWalls();

  void SetToCamera(Point mapPosition, bool animated);
  void SetToCamera(int tileX, int tileY, bool animated);
  void PlayMapClickFocusAnim(int tileX, int tileY, bool show);
  Point GetCameraPosition() const;
  Point GetCurCenterTilePos() const;

 private:
  std::weak_ptr<Level> m_level;
};

}  // namespace zgame
