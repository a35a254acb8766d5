#pragma once
#include <functional>
#include <set>

#include "host/Widget.h"

namespace zgame {

// The small picture of the whole world, and for which servers it knows who owns the land. It takes the place of the world
// map that is zoomed out far enough, until it is zoomed in itself.
class COverallMapView {
 public:
  void SetTimeForRequestMapData(int minutes) { m_minutes = minutes; }
  int GetTimeForRequestMapData() const { return m_minutes; }
  void SetLandData(int serverID) { m_land.insert(serverID); }
  bool CheckLandDataExistByServerId(int serverID) const { return m_land.count(serverID) != 0; }
  void RefreshOverallViewLandPage();
  void CreateOverallViewPage();  // anew, for the map in view
  void CloseOverallViewPage();

  void Show();
  Node GetScrollViewWidget() const;  // the picture; empty while it doesn't show
  Point GetPlayerLocation() const;   // of his city, in the picture
  // False, and nothing follows, while it doesn't show.
  bool Zoom(double scale, double seconds, std::function<void()> atEnd) const;
  bool ScrollTo(Point location, double seconds, std::function<void()> atEnd) const;

 private:
  int m_minutes = 60;
  std::set<int> m_land;
};

}  // namespace zgame
