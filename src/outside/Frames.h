#pragma once
#include <vector>

// The frames around a player's portrait and chat messages, and which of them the player owns.
struct FrameItem {
  int id = 0;
  bool isOwn = false;
};
std::vector<FrameItem>& Rename_GetIconFrameList();
std::vector<FrameItem>& Chat_Window_GetBubbleFrameList();
FrameItem Rename_GetIconFrameDataByID(int id);
FrameItem Chat_Window_GetBubbleFrameDataByID(int id);

// Shows a preview; `kind` is G_ENUM_ICON_FRAME or G_ENUM_BUBBLE_FRAME.
void Rename_OpenFrameByType(const FrameItem& frame, int kind);
void FrameCollector_PerClear();
