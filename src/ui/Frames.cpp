/*
 * Keeps one list of frames for icons and one for chat bubbles, hands them out by reference so that
 * callers can fill them, and empties both at logout.
 */
#include "ui/Frames.h"

#include "gamestate/LogoutCleanup.h"
#include "host/Kept.h"
#include "host/Log.h"

using zgame::Note;

namespace {
Kept<std::vector<FrameItem>> icons, bubbles;

// A miss is answered with a frame that is not owned, so ID 7 in an empty list gives {7, false}. If
// an ID occurs twice, the first entry counts.
FrameItem Find(const std::vector<FrameItem>& frames, int id) {
  for (const FrameItem& frame : frames) {
    if (frame.id == id) return frame;
  }
  return {id, false};
}
}  // namespace

std::vector<FrameItem>& Rename_GetIconFrameList() { return *icons; }
std::vector<FrameItem>& Chat_Window_GetBubbleFrameList() { return *bubbles; }
FrameItem Rename_GetIconFrameDataByID(int id) { return Find(*icons, id); }
FrameItem Chat_Window_GetBubbleFrameDataByID(int id) { return Find(*bubbles, id); }

void Rename_OpenFrameByType(const FrameItem&, int) { Note(__func__); }
void FrameCollector_PerClear() {
  icons->clear();
  bubbles->clear();
}

void Frames_Load() { Logout_OnCleanUp(LogoutPlace::FrameCollector, FrameCollector_PerClear); }
