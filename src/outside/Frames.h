#pragma once
#include <vector>

// The frames around a player's portrait and around his chat bubbles, with those that he owns.
struct FrameItem {
  int id = 0;
  bool isOwn = false;
};
std::vector<FrameItem>& Rename_GetIconFrameList();
std::vector<FrameItem>& Chat_Window_GetBubbleFrameList();
FrameItem Rename_GetIconFrameDataByID(int id);
FrameItem Chat_Window_GetBubbleFrameDataByID(int id);

void Rename_OpenFrameByType(const FrameItem& frame, int kind);  // the preview; G_ENUM_ICON_FRAME or G_ENUM_BUBBLE_FRAME
void FrameCollector_PerClear();
