#pragma once
#include <string>

#include "Cinematic/Script.h"
#include "host/Actions.h"

// Pages that tell the story of the opening and the trailer. Each plays its timeline once.
extern zgame::ActionTimeline g_currentPlayingActionTimeLine;  // of the last page; still exists after the page has closed

constexpr int kStoryEffect = 188, kStoryNotice = 189;  // control tags of the particles on a story page

namespace cinematic {

// Opens a story page. A control whose name is a text key shows that text, with the player's name instead of "[p1]".
// IsActionTimelineEnd waits for the end of the timeline.
struct ShowStoryAnim {
  static constexpr int cmd = Cinematic_CMD_ShowStoryAnim;
  static constexpr int patience = 1;  // a missing page won't appear later
  std::string story;                  // "Plot_Scene_1" is the page "UI/Plot_Scene_1"
  bool Run() const;
};

struct IsActionTimelineEnd {
  static constexpr int cmd = Cinematic_CMD_IsActionTimelineEnd;
  bool Run() const;
};

}  // namespace cinematic
