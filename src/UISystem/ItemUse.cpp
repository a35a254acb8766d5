#include "UISystem/ItemUse.h"

#include <set>

#include "Enum/Cmd.h"
#include "core/City.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "protobuf/item.pb.h"

namespace {
enum Purchase { kIntoBag, kAndUse };

std::multiset<std::string> purposes;  // of the requests that are under way

void Buy(int itemId, int64_t count, Purchase purchase, std::string_view parameter) {
  protocol::BuyItemInfo request;
  request.set_itemid(itemId);
  request.set_operation(purchase);
  request.set_discountid(0);
  request.set_cnt(static_cast<int>(count));
  if (!parameter.empty()) request.set_param(*purposes.emplace(parameter));
  WaitingConnnect_Start();
  Packet_Full(BUY_ITEM_REQ, request);
}

// An operation by its name, with two (kind, value) pairs: "func#Util_UseAndBuyItem#number#3001#number#2". The tables
// reach only what is named here.
void CallOperation(const JumpCommand& command) {
  const auto isValue = [&](size_t field) { return command.text(field) == "number" || command.text(field) == "string"; };
  if (command.text(2) != "Util_UseAndBuyItem" || command.size() != 6 || !isValue(3) || !isValue(5)) return;
  Util_UseAndBuyItem(command.number(4), command.number(6));
}
}  // namespace

void Util_UseItem(int itemId, int64_t count, std::string_view parameter) {
  protocol::UseItemInfo request;
  request.set_itemid(itemId);
  request.set_optype(0);
  request.set_itemcnt(static_cast<int>(count));
  if (!parameter.empty()) request.set_param(*purposes.emplace(parameter));
  WaitingConnnect_Start();
  Packet_Full(USE_ITEM_REQ, request);
}

void Util_BuyItem(int itemId, int64_t count) { Buy(itemId, count, kIntoBag, {}); }

void Util_UseAndBuyItem(int itemId, int64_t count, std::string_view parameter) {
  if (itemId <= 0 || count <= 0) return;
  const int64_t used = std::min(count, Util_GetItemCount(itemId)), bought = count - used;
  // The parameter travels once: with the purchase when there is one.
  if (used > 0) Util_UseItem(itemId, used, bought > 0 ? std::string_view() : parameter);
  if (bought > 0) Buy(itemId, bought, kAndUse, parameter);
}

bool ItemUse_IsFor(const std::string& parameter) {
  const auto purpose = purposes.find(parameter);
  if (purpose == purposes.end()) return false;
  purposes.erase(purpose);
  return true;
}

MODULE(UISystem, ItemUse) {
  purposes.clear();
  Jump_On("func", 2, CallOperation);
}
