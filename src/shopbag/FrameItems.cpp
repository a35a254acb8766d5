/*
 * Tells whether the player already has the frame that an item gives, and opens the page of frames
 * when such an item is tapped. Portraits and chat bubbles have separate lists, and the item's
 * operation type selects between them.
 */
#include "shopbag/FrameItems.h"

#include <algorithm>

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/ItemInfo.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "outside/Frames.h"

namespace {
// A frame that isn't in the list counts as not owned.
bool Owns(const std::vector<FrameItem>& frames, int id) {
  const auto frame = std::ranges::find(frames, id, &FrameItem::id);
  return frame != frames.end() && frame->isOwn;
}

void ShowPortraitFrame(const TappedItem& tapped) {
  Rename_OpenFrameByType(Rename_GetIconFrameDataByID(tapped.value()), G_ENUM_ICON_FRAME);
}
void ShowBubbleFrame(const TappedItem& tapped) {
  Rename_OpenFrameByType(Chat_Window_GetBubbleFrameDataByID(tapped.value()), G_ENUM_BUBBLE_FRAME);
}
}  // namespace

bool Util_HasIconFrameItem(int itemId) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemId);
  // This is a frame ID only for the two types below; other items end in the default case.
  const int frame = item.GetInt("INT_OpValue");
  switch (item.GetInt("INT_OpType")) {
    case ITEM_OP_ICON_FRAME: return Owns(Rename_GetIconFrameList(), frame);
    case ITEM_OP_BUBBLE_FRAME: return Owns(Chat_Window_GetBubbleFrameList(), frame);
    default: return false;
  }
}

MODULE(Features, FrameItems) {
  ItemInfo_On(ITEM_OP_ICON_FRAME, ShowPortraitFrame);
  ItemInfo_On(ITEM_OP_BUBBLE_FRAME, ShowBubbleFrame);
}
