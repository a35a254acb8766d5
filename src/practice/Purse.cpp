/*
 * Changes the amounts on the role first and then sends the resulting totals, so the game shows
 * what the role holds. The paying functions compare the price with the role before they take
 * anything, and send the refusal themselves. A caller that gets false therefore just returns, and
 * must call them before it grants what is paid for.
 */
#include "practice/Purse.h"

#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/Item.h"
#include "host/DataManager.h"
#include "practice/Session.h"

namespace practice {
namespace {
// Ties a resource to the table column with its price and to the refusal sent when it runs short.
struct Cost {
  int resource;
  const char* column;
  int error;
  const char* refusal;
};
constexpr Cost kCosts[] = {
    {RES_FOOD, "INT_FoodReq", ErrorCode::FOOD_LIMIT, "There is not enough food."},
    {RES_WOOD, "INT_WoodReq", ErrorCode::WOOD_LIMIT, "There is not enough wood."},
    {RES_IRON, "INT_IronReq", ErrorCode::IRON_LIMIT, "There is not enough iron."},
    {RES_COIN, "INT_CoinReq", ErrorCode::COIN_LIMIT, "There is not enough silver."},
};
}  // namespace

void GiveResource(Session& session, int resource, int64_t amount) {
  session.role->Add(resource, amount);
  session.Send(SYNC_RES_NTF, session.role->resources);
}

void GiveItem(Session& session, int item, int64_t amount) {
  session.role->AddItem(item, static_cast<int>(amount));
  protocol::UserItems change;
  change.add_items()->set_id(item);
  // The message carries the new total, not the change.
  change.mutable_items(0)->set_amount(session.role->ItemAmount(item));
  session.Send(ITEM_UPDATE_NTF, change);
}

void GiveItems(Session& session, const ItemList& items, int reason) {
  for (const ItemCount& item : items) GiveItem(session, item.id, item.count);
  // The totals are already sent here; this second message lists the amounts given.
  if (!reason) return;
  protocol::ResItemArmyChgNtf given;
  given.set_reason(reason);
  AddItems(*given.mutable_itemlist(), items);
  session.Send(SYNC_CHANGE_MISC, given);
}

bool PayDiamonds(Session& session, int request, int64_t price) {
  // A negative price is refused too, because subtracting it would add diamonds.
  if (price < 0 || session.role->Amount(RES_DIAMOND) < price) {
    session.Acknowledge(request, ErrorCode::DIAMOND_LIMIT);
    return false;
  }
  GiveResource(session, RES_DIAMOND, -price);
  return true;
}

bool PayItems(Session& session, int request, const ItemList& items) {
  const auto lacks = [&](const ItemCount& item) { return session.role->ItemAmount(item.id) < item.count; };
  if (std::ranges::any_of(items, lacks)) {
    session.Acknowledge(request, ErrorCode::ITEM_CNT_ERR, "You have too few of these.");
    return false;
  }
  for (const ItemCount& item : items)
    if (item.count > 0) GiveItem(session, item.id, -item.count);
  return true;
}

bool TakeCosts(Session& session, int request, const Bill& bill) {
  Role& role = *session.role;
  const auto price = [&](const Cost& cost) {
    int64_t sum = 0;
    // A row that costs 200 food, paid 3 times, and one that costs 50, paid once, make 650.
    for (const auto& [costs, times] : bill) sum += costs.GetInt64(cost.column) * times;
    return sum;
  };
  // All four resources are checked before the first is taken, so a refusal leaves the role
  // unchanged.
  for (const Cost& cost : kCosts) {
    if (role.Amount(cost.resource) >= price(cost)) continue;
    session.Acknowledge(request, cost.error, cost.refusal);
    return false;
  }
  for (const Cost& cost : kCosts) role.Add(cost.resource, -price(cost));
  session.Send(SYNC_RES_NTF, role.resources);
  return true;
}

}  // namespace practice
