#pragma once
#include <string>

#include "Cinematic/Script.h"
#include "host/Actions.h"

// Pages that tell the story between the fights. Each plays its timeline once.
extern zgame::ActionTimeline g_currentPlayingActionTimeLine;  // of the page shown last; it outlives the page

constexpr int kStoryEffect = 188, kStoryNotice = 189;  // particles on a story page

namespace cinematic {

// A text of the page is named after its key in the layout; "[p1]" in it is the player's name. The next picture's wait
// follows with IsActionTimelineEnd.
struct ShowStoryAnim {
  static constexpr int cmd = Cinematic_CMD_ShowStoryAnim;
  static constexpr int patience = 1;  // a page that isn't there now never will be
  std::string story;                  // "Plot_Scene_1" is the page "UI/Plot_Scene_1"
  bool Run() const;
};

struct IsActionTimelineEnd {
  static constexpr int cmd = Cinematic_CMD_IsActionTimelineEnd;
  bool Run() const;
};

}  // namespace cinematic
