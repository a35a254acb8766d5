/*
 * Keeps a ship with two lists of goods for each player and sells from them. Update runs every
 * frame, and once the voyage is over SendShip has ReloadShip restock both lists before it sends
 * them. Sell handles either list and marks what was bought as sold out until the next restocking.
 * The special list can be bought from only while canbuy is set, which buying a pack for real money
 * does until the clock's day ends.
 */
#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/Item.h"
#include "host/Clock.h"
#include "practice/Device.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "protobuf/shop2.pb.h"

// The merchant ship, which returns with the same goods every 15 minutes.
namespace practice {
namespace {
struct Harbour {
  Held<protocol::DockInfo> ship;  // with its goods
  int64_t offersUntil = 0;        // end of the special offers, which open when the player buys a pack
};
void Keep(Saved& saved, Harbour& harbour) { KEEP_ALL(saved, harbour, ship, offersUntil); }
Harbour& HarbourOf(Session& session) { return session.role->records.Of<Harbour>("Dock"); }

using Goods = google::protobuf::RepeatedPtrField<protocol::ProDockItemInfo>;
constexpr int64_t kVoyage = 900000;

// The cost is for the whole amount: 10 pieces of item 201 cost 8000 wood together. The discount is
// only passed on to the game; Sell charges the cost as it stands, so the entry with 30 costs 40
// diamonds.
struct Offer {
  int item, amount, costType, cost, quality, discount;
};
constexpr Offer kGoods[] = {
    {201, 10, RES_WOOD, 8000, 1, 0}, {304, 2, RES_DIAMOND, 40, 3, 30}, {1002, 1, RES_COIN, 20000, 4, 0}};
constexpr Offer kSpecial[] = {{211, 1, RES_DIAMOND, 22, 4, 50}, {1003, 1, RES_FOOD, 30000, 5, 40}};

// Replaces the whole list, which also makes sold-out entries available again. The IDs start at 1
// in each list, so the same ID occurs in both and the type of the request decides which is meant.
void Load(Goods& goods, std::span<const Offer> offers) {
  goods.Clear();
  for (const Offer& offer : offers) {
    protocol::ProDockItemInfo& entry = *goods.Add();
    entry.set_id(goods.size());
    entry.mutable_item()->set_id(offer.item);
    entry.mutable_item()->set_amount(offer.amount);
    entry.set_costtype(offer.costType);
    entry.set_cost(offer.cost);
    entry.set_status(DOCK_NORMAL);
    entry.set_quality(offer.quality);
    entry.set_discount(offer.discount);
  }
}

// Adds a pack for real money, and an entry that opens the special offers.
void AddPackAndJump(Goods& goods) {
  // Continues the numbering of the goods, so it has to run after Load: with three goods, the pack
  // gets ID 4 and the jump entry 5.
  protocol::ProDockItemInfo& pack = *goods.Add();
  pack.set_id(goods.size());
  pack.set_costtype(999);
  pack.set_status(DOCK_NORMAL);
  pack.set_quality(6);
  *pack.mutable_pkg() = ShopPacks().list(0);
  protocol::ProDockItemInfo& jump = *goods.Add();
  jump.set_id(goods.size());
  jump.mutable_item()->set_id(211);
  jump.set_costtype(RES_DIAMOND);
  jump.set_status(DOCK_NORMAL);
  jump.set_quality(4);
  jump.set_isjump(true);
}

// A new ship has a time of 0 and so counts as returned, which gives it its first goods.
bool HasReturned(Session& session) { return HarbourOf(session).ship->freshtime() <= zgame::DeviceTime(); }
void ReloadShip(protocol::DockInfo& ship) {
  // Counts from now rather than from the old time, so a player who was away for hours gets one
  // restocking, not several. The flag canbuy is left alone: open special offers stay open and are
  // filled up again.
  ship.set_freshtime(zgame::DeviceTime() + kVoyage);
  ship.set_discountfreshtime(ship.freshtime());
  Load(*ship.mutable_items(), kGoods);
  AddPackAndJump(*ship.mutable_items());
  Load(*ship.mutable_discountitems(), kSpecial);
}
void SendShip(Session& session) {
  if (HasReturned(session)) ReloadShip(HarbourOf(session).ship.edit());
  session.Send(DOCK_NTF, *HarbourOf(session).ship);
}
void Update(Session& session) {
  // Closes expired offers before sending, so that the game gets the ship with canbuy already off.
  // Nothing is sent in frames without a change.
  const bool hasExpired = HarbourOf(session).ship->canbuy() && HarbourOf(session).offersUntil <= zgame::DeviceTime();
  if (hasExpired) HarbourOf(session).ship.edit().set_canbuy(false);
  if (hasExpired || HasReturned(session)) SendShip(session);
}

// Checks the stock and the player's means before it changes anything. The entry belongs to the
// stored ship, so marking it sold out must precede DOCK_NTF for the game to see it.
void Sell(Session& session, int request, int answer, Goods& goods, int id) {
  Role& role = *session.role;
  const auto wanted = std::ranges::find(goods, id, &protocol::ProDockItemInfo::id);
  if (wanted == goods.end() || wanted->status() != DOCK_NORMAL)
    return session.Acknowledge(request, ErrorCode::ITEM_CNT_ERR, "This is sold out.");
  if (role.Amount(wanted->costtype()) < wanted->cost())
    return session.Acknowledge(request, ErrorCode::ITEM_CNT_ERR, "You can't pay for this.");
  GiveResource(session, wanted->costtype(), -wanted->cost());
  GiveItem(session, wanted->item().id(), wanted->item().amount());
  wanted->set_status(DOCK_SOLD_OUT);
  session.Send(DOCK_NTF, *HarbourOf(session).ship);
  protocol::SingleInt32 sold;
  sold.set_id(id);
  session.Send(answer, sold);
}

void Buy(Session& session, const protocol::SingleInt32& request) {
  Sell(session, DOCK_BUY_ITEM_REQ, DOCK_BUY_ITEM_ACK, *HarbourOf(session).ship.edit().mutable_items(), request.id());
}
void BuySpecial(Session& session, const protocol::SingleInt32& request) {
  protocol::DockInfo& ship = HarbourOf(session).ship.edit();
  if (!ship.canbuy()) return session.Refuse(DOCK_DISCOUNT_BUY_ITEM_REQ, "Buy a pack first.");
  Sell(session, DOCK_DISCOUNT_BUY_ITEM_REQ, DOCK_DISCOUNT_BUY_ITEM_ACK, *ship.mutable_discountitems(), request.id());
}

void OpenSpecialOffers(Session& session, const protocol::IAPPackageInfo&) {
  constexpr int64_t kDay = 24 * 3600 * 1000LL;
  // Rounds up to the next full day of the clock: at 2.25 days the result is 3 days, so the offers
  // stay open for 18 hours. Exactly at a day's start they last the full 24.
  HarbourOf(session).offersUntil = (zgame::DeviceTime() / kDay + 1) * kDay;
  HarbourOf(session).ship.edit().set_canbuy(true);
  session.Send(DOCK_NTF, *HarbourOf(session).ship);
}
}  // namespace

ANSWERS(Dock) {
  answers.atPurchase.push_back(&OpenSpecialOffers);
  answers.atLogin.push_back(&SendShip);
  answers.everyFrame.push_back(&Update);
  answers.Add(DOCK_BUY_ITEM_REQ, &Buy);
  answers.Add(DOCK_DISCOUNT_BUY_ITEM_REQ, &BuySpecial);
}

}  // namespace practice
