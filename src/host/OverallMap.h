#pragma once
#include <functional>
#include <set>

#include "host/Widget.h"

namespace zgame {

// The overall map: a page with a small picture of the whole world map. It opens when the world map is zoomed out far enough,
// and closes when the picture is zoomed in. It also stores for which server IDs the owners of the land are known.
class COverallMapView {
 public:
  void SetTimeForRequestMapData(int minutes) { m_minutes = minutes; }
  int GetTimeForRequestMapData() const { return m_minutes; }
  void SetLandData(int serverID) { m_land.insert(serverID); }
  bool CheckLandDataExistByServerId(int serverID) const { return m_land.count(serverID) != 0; }
  void RefreshOverallViewLandPage();
  void CreateOverallViewPage();  // the released game creates the page again for the kingdom in view
  void CloseOverallViewPage();

  void Show();
  Node GetScrollViewWidget() const;  // the picture; empty while the overall map is closed
  Point GetPlayerLocation() const;   // the position of the player's city in the picture
  // While the overall map is closed, these return false and never call `atEnd`.
  bool Zoom(double scale, double seconds, std::function<void()> atEnd) const;
  bool ScrollTo(Point location, double seconds, std::function<void()> atEnd) const;

 private:
  int m_minutes = 60;
  std::set<int> m_land;
};

}  // namespace zgame
