#pragma once
#include <vector>

// The frames around a player's portrait and around his chat bubbles, with those that he owns.
struct FrameItem {
  int id = 0;
  bool isOwn = false;
};
std::vector<FrameItem>& Rename_GetIconFrameList();
std::vector<FrameItem>& Chat_Window_GetBubbleFrameList();
