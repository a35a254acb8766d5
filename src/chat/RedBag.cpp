#include "chat/RedBag.h"

#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/Chat.h"
#include "host/DataManager.h"

namespace {
constexpr int kItem = 599;

int Told(int value, int otherwise) { return value == -1 ? otherwise : value; }
}  // namespace

RedBag Chat_Helper_GetCurRedBagInfo() {
  const zgame::ChatProperties& told = Util_GetChatMananger().GetProperty();
  RedBag packet{.diamonds = Told(told.CurBagDiamondCost, 500), .configID = Told(told.CurBagConfigId, 0), .itemID = kItem};
  if (!told.CurBagImg.empty()) packet.picture = told.CurBagImg;
  return packet;
}

RedBag Chat_Helper_GetEventRedBagInfo() {
  const zgame::ChatProperties& told = Util_GetChatMananger().GetProperty();
  RedBag packet{.diamonds = Told(told.EventBagDiamondCost, 1),
                .configID = Told(told.EventBagConfigId, 0),
                .itemID = Told(told.EventBagItemId, 0)};
  if (const zgame::DataRow item = GetGameData(DataFileItem, packet.itemID)) packet.picture = item.GetChar("STR_PIC");
  return packet;
}
