#pragma once
#include <string>
#include <vector>

#include "host/Widget.h"

// Where a guide points, as plain data: the tags that lead from a page down to a control. A control in a list is found in
// that row.
struct GuideControl {
  std::string page{};  // none: the open menu of a building or of a place on the map
  std::vector<int> path{};
  std::string name{};  // of the last control, where no tag tells it
  int row = -1;        // of the list at the end of the path
  std::vector<int> inRow{};

  int tag() const;  // of the control itself
};

// Empty while the page is missing or still opens, and while the control isn't there or isn't shown.
zgame::Node Cinematic_Guide_Find(const GuideControl& control);
