/*
 * Loads an item's picture into an image control and puts a positive amount on it as a child text,
 * after removing the children left from the item shown before.
 */
#include "UISystem/ItemIcon.h"

#include "Enum/DataFile.h"
#include "UISystem/Widgets.h"
#include "core/Host.h"

void Util_SetIcon(const Node& target, const zgame::DataRow& item, int64_t amount) {
  if (!item) return;
  ImageView image(target);
  image.loadTexture(item.GetChar("STR_PIC"));
  image.removeAllChildren();
  if (amount <= 0) return;
  Text count = Text::create();
  count.setString(std::to_string(amount));
  image.addChild(count);
}

void Util_SetIconByItemID(const Node& target, int itemID, int64_t amount) {
  Util_SetIcon(target, GetDataManager().GetGameData(DataFileItem, itemID), amount);
}
