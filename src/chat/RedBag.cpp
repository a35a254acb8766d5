/*
 * Describes the red packets that a player can hand out, from the properties of the chat manager:
 * one function for the current packet, one for that of an event. Unset properties get defaults,
 * and the picture of RedBag stays if no other is known.
 */
#include "chat/RedBag.h"

#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/Chat.h"
#include "host/DataManager.h"

namespace {
constexpr int kItem = 599;

// Only -1 means unset: ValueOr(-1, 500) is 500, but ValueOr(0, 500) stays 0.
int ValueOr(int value, int otherwise) { return value == -1 ? otherwise : value; }
}  // namespace

RedBag Chat_Helper_GetCurRedBagInfo() {
  const zgame::ChatProperties& properties = Util_GetChatMananger().GetProperty();
  RedBag packet{.diamonds = ValueOr(properties.CurBagDiamondCost, 500),
                .configID = ValueOr(properties.CurBagConfigId, 0),
                .itemID = kItem};
  if (!properties.CurBagImg.empty()) packet.picture = properties.CurBagImg;
  return packet;
}

RedBag Chat_Helper_GetEventRedBagInfo() {
  const zgame::ChatProperties& properties = Util_GetChatMananger().GetProperty();
  RedBag packet{.diamonds = ValueOr(properties.EventBagDiamondCost, 1),
                .configID = ValueOr(properties.EventBagConfigId, 0),
                .itemID = ValueOr(properties.EventBagItemId, 0)};
  if (const zgame::DataRow item = GetGameData(DataFileItem, packet.itemID)) packet.picture = item.GetChar("STR_PIC");
  return packet;
}
