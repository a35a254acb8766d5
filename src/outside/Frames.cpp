/*
 * Keeps one list of portrait frames and one of chat bubble frames, and previews a frame. The lists
 * are returned by reference, so callers change them in place, while a lookup by ID returns a copy.
 */
#include "outside/Frames.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "host/Kept.h"

namespace {
Kept<std::vector<FrameItem>> icons, bubbles;

FrameItem Find(const std::vector<FrameItem>& frames, int id) {
  for (const FrameItem& frame : frames) {
    if (frame.id == id) return frame;
  }
  // An ID that isn't in the list gives a frame that isn't owned, which can still be previewed by
  // its ID.
  return {id, false};
}
}  // namespace

std::vector<FrameItem>& Rename_GetIconFrameList() { return *icons; }
std::vector<FrameItem>& Chat_Window_GetBubbleFrameList() { return *bubbles; }
FrameItem Rename_GetIconFrameDataByID(int id) { return Find(*icons, id); }
FrameItem Chat_Window_GetBubbleFrameDataByID(int id) { return Find(*bubbles, id); }

void Rename_OpenFrameByType(const FrameItem& frame, int kind) {
  static constexpr char kPage[] = "UI/Frame_Preview";
  const Page page = UI_OpenPage(kPage);
  // Every kind except G_ENUM_ICON_FRAME uses the chat frames.
  const int table = kind == G_ENUM_ICON_FRAME ? DataFilePictureframe : DataFileChatframe;
  UI_GetImageView(page, "Picture").loadTexture(GetGameData(table, frame.id).GetChar("Icon"));
  Say(page, "Owned", "LC_COMMON_Own");
  Show(page, "Owned", frame.isOwn);
}
void FrameCollector_PerClear() {
  icons->clear();
  bubbles->clear();
}
