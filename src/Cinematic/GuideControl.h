#pragma once
#include <string>
#include <vector>

#include "host/Widget.h"

// The control that a guide points at. `path` has the control tags from the page down to the control. For a control in a
// list, `path` ends at the list, and `inRow` has the tags from the row down to the control.
struct GuideControl {
  std::string page{};  // empty: the open menu of a building or a tile
  std::vector<int> path{};
  std::string name{};  // name of the last control, if it has no tag
  int row = -1;        // row in the list; -1: the control isn't in a list
  std::vector<int> inRow{};

  int tag() const;  // tag of the control itself
};

// Returns an empty handle if the page or the control is missing or hidden, or while the page is still opening.
zgame::Node Cinematic_Guide_Find(const GuideControl& control);
