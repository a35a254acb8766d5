#include "UISystem/ItemUse.h"

#include "Enum/Cmd.h"
#include "core/Host.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "host/AccountData.h"
#include "protobuf/item.pb.h"

namespace {
constexpr int kBuyAndUse = 1;

// An operation by its name, with two (kind, value) pairs: "func#Util_UseAndBuyItem#number#3001#number#2". The tables
// reach only what is named here.
void CallOperation(const JumpCommand& command) {
  const auto isValue = [&](size_t field) { return command.text(field) == "number" || command.text(field) == "string"; };
  if (command.text(2) != "Util_UseAndBuyItem" || command.size() != 6 || !isValue(3) || !isValue(5)) return;
  Util_UseAndBuyItem(command.number(4), command.number(6));
}
}  // namespace

void Util_UseAndBuyItem(int itemId, int64_t count, std::string_view parameter) {
  if (itemId <= 0 || count <= 0) return;
  const int64_t used = std::min(count, GetAccountData().GetProItemAmountById(itemId)), bought = count - used;
  // The parameter travels once: with the purchase when there is one.
  if (used > 0) {
    protocol::UseItemInfo request;
    request.set_itemid(itemId);
    request.set_optype(0);
    request.set_itemcnt(static_cast<int>(used));
    if (!parameter.empty() && bought == 0) request.set_param(std::string(parameter));
    WaitingConnnect_Start();
    Packet_Full(USE_ITEM_REQ, request);
  }
  if (bought > 0) {
    protocol::BuyItemInfo request;
    request.set_itemid(itemId);
    request.set_operation(kBuyAndUse);
    request.set_discountid(0);
    request.set_cnt(static_cast<int>(bought));
    if (!parameter.empty()) request.set_param(std::string(parameter));
    WaitingConnnect_Start();
    Packet_Full(BUY_ITEM_REQ, request);
  }
}

MODULE(UISystem, ItemUse) { Jump_On("func", 2, CallOperation); }
