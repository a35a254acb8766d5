/*
 * Builds the lists of packs from one table, adapts them to the player and delivers what is bought.
 * `MakePacks` creates a list, `AllPacksOf` adds the player's limits and the daily gift, and
 * `PacksOf` leaves out what isn't on sale. A purchase starts with `CreateOrder`, which stores the
 * order in the world, and `ConfirmPayment` later looks it up by its ID. The goods go to the player
 * through `GiveGoods`, or wait in the records of the role that ordered them until `GiveOwed` finds
 * them there. Free packs skip the order.
 */
#include "Enum/Cmd.h"
#include "Enum/ErrorCode.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "core/Number.h"
#include "host/Clock.h"
#include "practice/Device.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/Packs.h"

// Packs that are sold for money. List 0 is the diamond shop; the others belong to events. Each pack has its own ID and
// product ID.
namespace practice {
namespace {
// An ID is the list times 10 plus the position, which starts at 1: the second pack of list 3 is
// 32. An eleventh pack would get 41, the ID of the first one in list 4.
constexpr int kIDsPerList = 10;
constexpr int kPurchaseLimit = 5;  // how often a player can buy a pack of an event, until all events restart
// Position 0, which `MakePacks` and `SellEach` don't give to a pack.
constexpr int kGiftPack = IAP_FREE_EVENT * kIDsPerList;
constexpr int kNoTab = 9;  // a tab that the shop doesn't have

protocol::IAPListInfo MakePacks(int list) {
  struct Pack {
    const char *title, *price;
    int diamonds, item, count, tab, hero = 0, kind = 0;  // the game can open the shop at the packs of a `kind`
  };
  protocol::IAPListInfo packs;
  packs.set_type(list);
  for (const Pack& pack :
       {Pack{"Purse of diamonds", "0.99", 100, 201, 5, 0}, Pack{"Chest of diamonds", "4.99", 600, 211, 3, 0},
        Pack{"Hoard of diamonds", "9.99", 1300, 301, 10, 1}, Pack{"Xerxes joins you", "19.99", 2000, 5023, 10, 0, 23},
        Pack{"A belt of knives", "1.99", 150, 4028, 30, 0, 0, 30000},
        Pack{"Marble of the canyon", "2.49", 200, 16262, 30, 0, 0, 30003},
        Pack{"Onyx of the canyon", "3.99", 350, 16263, 10, 0, 0, 30003},
        Pack{"Winter palace", "14.99", 1500, 6303, 30, 1, 0, kWallsPack}}) {
    // Lists of events leave out the packs with a hero or a fixed kind.
    if (list && (pack.hero || pack.kind)) continue;
    protocol::IAPPackageInfo& entry = *packs.add_list();
    entry.set_id(list * kIDsPerList + packs.list_size());
    entry.set_type(pack.hero ? IAP_RECOMMEND : list);
    entry.set_heroid(pack.hero);
    entry.set_adpkgicon(1);
    entry.set_adherotext(1);
    // Packs without a fixed kind get their position, which `SellEach` uses as a factor for the
    // amount.
    entry.set_kind(pack.kind ? pack.kind : packs.list_size());
    // The price is a part of the product ID, so two packs of a list need different prices. The
    // first pack is "practice.0.99" in list 0 and "practice.3.0.99" in list 3.
    entry.set_productid("practice." + (list ? std::to_string(list) + "." : "") + pack.price);
    entry.set_disprice("$" + std::string(pack.price));
    entry.set_price(ToNumber(pack.price));
    entry.set_title(pack.title);
    entry.set_diamonds(pack.diamonds);
    entry.set_subscribe(pack.tab);
    entry.set_vipexp(pack.diamonds / 10);
    if (list) entry.set_limit(kPurchaseLimit);
    if (list && list < IAP_EVENT_PKG) entry.set_eventtype(list);  // only on sale during this event
    protocol::ProItemInfo& item = *entry.add_list()->mutable_item();
    item.set_id(pack.item);
    item.set_amount(pack.count);
  }
  // Runs last, so that the event can change finished packs.
  if (const auto complete = EventOf(list).packs) complete(packs);
  return packs;
}

// The role that ordered a pack receives it, even if the player has switched to another role when the receipt arrives.
struct Order {
  int64_t user = 0;
  int pack = 0;
  bool isPaid = false;
};
void Keep(Saved& saved, Order& order) { KEEP_ALL(saved, order, user, pack, isPaid); }
std::map<std::string, Order>& OrdersOf(World& world) { return world.records.Of<std::map<std::string, Order>>("orders"); }
std::vector<int>& OwedTo(Role& role) { return role.records.Of<std::vector<int>>("owedPacks"); }

using Bought = std::map<int, int>;  // number of purchases, by pack ID
Bought& BoughtBy(Session& session) { return ThisRound(*session.role).Of<Bought>("packs"); }

int64_t& CardEnd(Session& session) { return session.role->records.Of<int64_t>("monthlyCard"); }

// There is one free gift per day.
int64_t& LastGiftDay(Session& session) { return session.role->records.Of<int64_t>("packGift"); }
protocol::IAPPackageInfo MakeGift(Session& session) {
  protocol::IAPPackageInfo gift;
  gift.set_id(kGiftPack);
  gift.set_type(IAP_FREE_EVENT);
  gift.set_subscribe(kNoTab);
  // The limit is 1 if the last gift was on an earlier day, and 0 after today's gift. A role
  // without a gift so far has day 0 and gets one.
  gift.set_limit(LastGiftDay(session) < DayOf(zgame::DeviceTime()));
  protocol::ProItemInfo& item = *gift.add_list()->mutable_item();
  item.set_id(EventItem(0));
  item.set_amount(3);
  return gift;
}

// Returns whether the event of the pack is running, and all items in the pack can be used now.
bool IsOnSale(Session& session, const protocol::IAPPackageInfo& pack) {
  return (!pack.eventtype() || RunsNow(session, pack.eventtype())) &&
         std::ranges::all_of(PackItems(pack), [&](const ItemCount& item) { return IsOfUse(session, item.id); });
}

// Includes packs that aren't on sale now, because the player may have ordered them before.
protocol::IAPListInfo AllPacksOf(Session& session, int list) {
  protocol::IAPListInfo packs = MakePacks(list);
  for (protocol::IAPPackageInfo& pack : *packs.mutable_list()) {
    // With a limit of 5 and two purchases, 3 are left. Packs without a limit have to stay without
    // one, because a limit of 0 means that they are sold out.
    if (pack.has_limit()) pack.set_limit(std::max(0, pack.limit() - BoughtBy(session)[pack.id()]));
    if (pack.type() == IAP_MONTHLY_CARD) pack.set_subscribeendtime(CardEnd(session));
  }
  // The gift is added after the loop, because its limit already depends on the day. `GiveGoods`
  // counts gifts as well, so subtracting them would leave 1 - 1 = 0 on the next day.
  if (!list || list == IAP_EVENT_PKG || list == IAP_SPECIAL_EVENT_2) *packs.add_list() = MakeGift(session);
  return packs;
}

template <class Wanted>
std::optional<protocol::IAPPackageInfo> FindPack(Session& session, Wanted wanted) {
  // A pack can only be ordered or delivered if its list is searched here.
  std::vector<int> lists{0, SOLO_EVENT_MAN_AND_GOD, SOLO_EVENT_OPTIONAL_PKG, SOLO_EVENT_USER_GROUP_ARENA};
  for (int list = IAP_EVENT_PKG; list <= IAP_SPECIAL_EVENT_L; ++list) lists.push_back(list);
  for (const int list : lists) {
    const protocol::IAPListInfo packs = AllPacksOf(session, list);
    const auto pack = std::ranges::find_if(packs.list(), wanted);
    // Returns a copy, because the list is gone after this pass of the loop.
    if (pack != packs.list().end()) return *pack;
  }
  return {};
}

void GiveGoods(Session& session, const protocol::IAPPackageInfo& pack, bool isPaid = true) {
  ++BoughtBy(session)[pack.id()];
  if (pack.type() == IAP_MONTHLY_CARD) {
    // A card that is still valid is extended: with 10 days left, it then lasts for 40. An expired
    // one starts again from now.
    CardEnd(session) = std::max(CardEnd(session), zgame::DeviceTime()) + 30 * kDay;
    session.Send(IAP_LIST_RSP, PacksOf(session, 0));  // contains the new end of the monthly card
  }
  if (isPaid)
    for (const auto count : session.answers.atPurchase) count(session, pack);
  GiveResource(session, RES_DIAMOND, pack.diamonds());
  GiveItems(session, PackItems(pack));
}

// Gives a free pack. This needs no app store, and only counts as a purchase for the pack's limit.
void GiveFree(Session& session, const protocol::IAPPackageInfo& pack) {
  constexpr int kFree = 1;
  GiveGoods(session, pack, false);
  protocol::IAPFinishRsp answer;
  answer.set_paytype(kFree);
  *answer.mutable_package() = pack;
  session.Send(IAP_FINISH_RSP, answer);
}
}  // namespace

const protocol::IAPListInfo& ShopPacks() {
  static const protocol::IAPListInfo packs = MakePacks(0);
  return packs;
}

// Replaces the packs by a copy of each for each item. Three packs and two items make six packs,
// numbered from 1 again. The packs need an entry in their own list, whose first item is replaced.
void SellEach(protocol::IAPListInfo& packs, std::initializer_list<int> items, int count) {
  const protocol::IAPListInfo models = packs;
  packs.clear_list();
  for (const int item : items)
    for (const protocol::IAPPackageInfo& model : models.list()) {
      protocol::IAPPackageInfo& pack = *packs.add_list();
      pack = model;
      pack.set_id(packs.type() * kIDsPerList + packs.list_size());
      // The first item keeps the product IDs of the models. The others get the item's ID as a
      // suffix, so that no two packs share one.
      if (item != *items.begin()) pack.set_productid(model.productid() + "." + std::to_string(item));
      pack.mutable_list(0)->mutable_item()->set_id(item);
      // Dearer packs contain more: with a `count` of 10 and the kinds 1, 2 and 3, the amounts are
      // 10, 20 and 30.
      pack.mutable_list(0)->mutable_item()->set_amount(count * model.kind());
    }
}

protocol::IAPListInfo PacksOf(Session& session, int list) {
  protocol::IAPListInfo packs = AllPacksOf(session, list);
  auto& all = *packs.mutable_list();
  const auto isOnSale = [&](const protocol::IAPPackageInfo& pack) { return IsOnSale(session, pack); };
  // The partition moves the packs that aren't on sale to the end and returns that part, which is
  // erased. The others keep their order.
  all.erase(std::ranges::stable_partition(all, isOnSale).begin(), all.end());
  return packs;
}

namespace {
void SendShopPacks(Session& session, const protocol::IAPListReq&) { session.Send(IAP_LIST_RSP, PacksOf(session, 0)); }

void SendPacksByType(Session& session, const protocol::IAPListByType& request) {
  session.Send(IAP_LIST_BY_TYPE_ACK, PacksOf(session, request.type()));
}

void ClaimGift(Session& session, const protocol::SingleInt32&) {
  const protocol::IAPPackageInfo gift = MakeGift(session);
  if (gift.limit() <= 0) return session.Refuse(IAP_GET_FREE_PKG_REQ, "There is a gift each day. Come back tomorrow.");
  // From now on, `MakeGift` returns a limit of 0 until the day changes.
  LastGiftDay(session) = DayOf(zgame::DeviceTime());
  GiveFree(session, gift);
}

std::optional<protocol::IAPPackageInfo> PackOf(Session& session, int id) {
  return FindPack(session, [=](const protocol::IAPPackageInfo& offered) { return offered.id() == id; });
}

void CreateOrder(Session& session, const protocol::IAPCommonReq& request) {
  const auto pack = PackOf(session, request.packageid());
  if (!pack || !IsOnSale(session, *pack)) return session.Refuse(IAP_SIGN_REQ, "This isn't sold any more.");
  if (pack->has_limit() && pack->limit() <= 0) return session.Refuse(IAP_SIGN_REQ, "You have bought all there was.");
  // A price of 0 needs no receipt, so the pack is given at once and no order is stored.
  if (pack->has_price() && pack->price() <= 0) return GiveFree(session, *pack);
  protocol::IAPCommonRsp order;
  std::map<std::string, Order>& orders = OrdersOf(session.practice.world);
  // The number of stored orders gives the next ID. Paid orders have to stay in the map, or an ID
  // would be used twice.
  order.set_orderid("order-" + std::to_string(orders.size() + 1));
  orders[order.orderid()] = {.user = session.role->user.id(), .pack = request.packageid()};
  session.Send(IAP_SIGN_RSP, order);
}

// Delivers an order when its receipt arrives, and only once. After IAP_SYNC_SEQ, the app store can forget the purchase.
void ConfirmPayment(Session& session, const protocol::IAPFinishInfo& payment) {
  World& world = session.practice.world;
  protocol::IAPFinishRsp answer;
  answer.set_transactionid(payment.transactionid());
  answer.mutable_package()->set_productid(payment.productid());
  const auto order = OrdersOf(world).find(payment.orderid());
  const auto pack = order == OrdersOf(world).end() ? std::nullopt : PackOf(session, order->second.pack);
  // Covers an unknown order, a pack that can't be found and a product other than the ordered one.
  // It returns before IAP_SYNC_SEQ, so the purchase isn't reported as settled.
  if (!pack || pack->productid() != payment.productid()) {
    answer.set_code(ErrorCode::IAP_RECEIPT_ERR);
    return session.Send(IAP_FINISH_RSP, answer);
  }
  // Marks the order as paid and tells whether it wasn't before. This happens for another role too,
  // so a second receipt gives nothing, whichever role is playing.
  const bool isHis = order->second.user == session.role->user.id(), first = !std::exchange(order->second.isPaid, true);
  if (first && isHis) GiveGoods(session, *pack);
  // Only the pack's ID is stored with the role that ordered it. `GiveOwed` delivers the goods when
  // that role is online.
  if (first && !isHis) OwedTo(world.roles.at(order->second.user)).push_back(pack->id());
  answer.set_code(!isHis ? ErrorCode::USER_ID_ERROR : first ? ErrorCode::OK : ErrorCode::IAP_VERIFY_REPEAT);
  if (isHis) *answer.mutable_package() = *pack;
  session.Send(IAP_FINISH_RSP, answer);
  protocol::SingleInt64 settled;
  settled.set_id(payment.clientpayseq());
  // Also sent for repeated receipts and for those of another role, since the order is settled in
  // both cases.
  session.Send(IAP_SYNC_SEQ, settled);
}

void GiveOwed(Session& session) {
  // Empties the list before the goods are given, so that the next frame doesn't deliver them
  // again.
  for (const int id : std::exchange(OwedTo(*session.role), {}))
    if (const auto pack = PackOf(session, id)) GiveGoods(session, *pack);
}
}  // namespace

ANSWERS(Shop) {
  answers.atMidnight.push_back([](Session& session) { SendShopPacks(session, {}); });  // to offer the gift of the new day
  answers.everyFrame.push_back(&GiveOwed);
  answers.Add(IAP_LIST_REQ, &SendShopPacks);
  answers.Add(IAP_LIST_BY_TYPE_REQ, &SendPacksByType);
  answers.Add(IAP_GET_FREE_PKG_REQ, &ClaimGift);
  answers.Add(IAP_SIGN_REQ, &CreateOrder);
  answers.Add(IAP_FINISH_REQ, &ConfirmPayment);
}

}  // namespace practice
