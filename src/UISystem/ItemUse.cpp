/*
 * Sends the requests to use and buy items, with g_itemUsed and g_itemBought tracking the
 * responses. Util_UseAndBuyItem splits the wanted amount between the bag and a purchase, and can
 * therefore send two requests. The module's setup registers both responses and lets jump commands
 * call that function through CallOperation.
 */
#include "UISystem/ItemUse.h"

#include "Enum/Cmd.h"
#include "core/City.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "protobuf/item.pb.h"

Wanted g_itemUsed, g_itemBought;
Changed Items_Used, Items_Bought;

namespace {
// The values are sent as the operation of the purchase, 0 for buying and 1 for buying and using,
// so their order matters.
enum Purchase { kIntoBag, kAndUse };

void Buy(int itemId, int64_t count, Purchase purchase, std::string_view parameter) {
  protocol::BuyItemInfo request;
  request.set_itemid(itemId);
  request.set_operation(purchase);
  request.set_discountid(0);
  request.set_cnt(static_cast<int>(count));
  if (!parameter.empty()) request.set_param(std::string(parameter));
  Request(BUY_ITEM_REQ, request, g_itemBought);
}

// Runs a function that a jump command names, with two arguments, each as a type and a value:
// "func#Util_UseAndBuyItem#number#3001#number#2". Game tables can't call any other function.
void CallOperation(const JumpCommand& command) {
  const auto isValue = [&](size_t field) { return command.text(field) == "number" || command.text(field) == "string"; };
  // Fields count from 1: in the example, field 2 is the function, fields 3 and 5 are the types,
  // and fields 4 and 6 are the values 3001 and 2. A command of another form is ignored.
  if (command.text(2) != "Util_UseAndBuyItem" || command.size() != 6 || !isValue(3) || !isValue(5)) return;
  Util_UseAndBuyItem(command.number(4), command.number(6));
}
}  // namespace

void Util_UseItem(int itemId, int64_t count, std::string_view parameter) {
  protocol::UseItemInfo request;
  request.set_itemid(itemId);
  request.set_optype(0);
  request.set_itemcnt(static_cast<int>(count));
  if (!parameter.empty()) request.set_param(std::string(parameter));
  Request(USE_ITEM_REQ, request, g_itemUsed);
}

void Util_BuyItem(int itemId, int64_t count) { Buy(itemId, count, kIntoBag, {}); }

void Util_UseAndBuyItem(int itemId, int64_t count, std::string_view parameter) {
  if (itemId <= 0 || count <= 0) return;
  // With 5 wanted and 3 in the bag, 3 are used and 2 are bought. With none in the bag, only the
  // purchase is sent.
  const int64_t used = std::min(count, Util_GetItemCount(itemId)), bought = count - used;
  // The parameter is sent only once: with the purchase if there is one.
  if (used > 0) Util_UseItem(itemId, used, bought > 0 ? std::string_view() : parameter);
  if (bought > 0) Buy(itemId, bought, kAndUse, parameter);
}

MODULE(UISystem, ItemUse) {
  g_itemUsed = g_itemBought = {};
  Await_Outside(USE_ITEM_REQ, g_itemUsed);
  Await_Outside(BUY_ITEM_REQ, g_itemBought);
  Jump_On("func", 2, CallOperation);
}
