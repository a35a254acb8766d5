/*
 * Handles requests to buy, use, give away and open items. What an item does is looked up by its
 * INT_OpType in one table, which features fill through Item_On and Item_For; items without an
 * entry fall back to the contents in their Box_Preview. An effect returns an empty text if it
 * worked or else the reason for refusing, and then Buy charges nothing and Use puts the items
 * back. The player's amounts change before the closing acknowledgement goes out, so a request that
 * was refused on the way never receives one.
 */
#include "practice/Bag.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "UISystem/ShopPrice.h"
#include "core/GameData.h"
#include "core/Numbered.h"
#include "host/DataManager.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/event3.pb.h"

// The player's bag and the item shop: the player buys items, uses them and gives them to others.
namespace practice {

namespace {
std::map<int, UseItem> effects;  // by INT_OpType, registered by the features

// Works on its own copy of the list, so the caller's list keeps the amounts for a single item.
ItemList Times(ItemList items, int count) {
  for (ItemCount& item : items) item.count *= count;
  return items;
}

// Adds a resource. The reason in the message makes the game refresh the open pages for training, healing and gear.
void AddResource(Session& session, int resource, int64_t amount) {
  constexpr int kItemUsed = 1;
  session.role->Add(resource, amount);
  // A copy, so that the reason is only part of this message and doesn't stay in the role's
  // resources.
  protocol::SyncResourceInfo resources = session.role->resources;
  resources.set_reason(kItemUsed);
  session.Send(SYNC_RES_NTF, resources);
}
void UseResource(Session& session, const zgame::DataRow& item, int count) {
  AddResource(session, ResourceOfItem(item.GetInt("INT_OpType")), item.GetInt64("INT_OpValue") * count);
}
// The resource is a template argument because Item_On takes a plain function pointer, which can't
// carry a captured value.
template <int resource>
void UsePoints(Session& session, const zgame::DataRow& item, int count) {
  AddResource(session, resource, item.GetInt64("INT_OpValue") * count);
}

// Returns the contents of boxes. Most boxes contain all items of their preview. Those of the type kHoldsOne contain one of
// them, which varies.
ItemList InBoxes(const Session& session, const zgame::DataRow& box, int count) {
  constexpr int kHoldsOne = 60;  // an INT_OpType
  const ItemList shown = GetItemList(box.GetChar("Box_Preview"));
  // The check for an empty preview also protects the remainder below from a division by zero.
  if (box.GetInt("INT_OpType") != kHoldsOne || shown.empty()) return Times(shown, count);
  ItemList items;
  for (int i = 0; i < count; ++i) {
    // The choice moves on with the number of these boxes in the bag. Use has already taken the
    // opened ones out: with 7 left and 3 items in the preview, opening two boxes gives the entries
    // 7 % 3 = 1 and 8 % 3 = 2.
    const ItemCount& next = shown[(session.role->ItemAmount(box.GetInt("ID")) + i) % shown.size()];
    // Adds repeated items to the existing entry, so that each drawn ID is listed once: four boxes
    // with three different items give three entries, the first with twice its count.
    const auto same = std::ranges::find(items, next.id, &ItemCount::id);
    if (same == items.end()) items.push_back(next);
    else same->count += next.count;
  }
  return items;
}

// True for items with a registered effect and for boxes. Buy puts everything else into the bag,
// whatever the request says.
bool HasEffect(const zgame::DataRow& item) {
  return effects.contains(item.GetInt("INT_OpType")) || !item.GetChar("Box_Preview").empty();
}
// Applies the effect but doesn't remove the items themselves; that is up to the caller. An empty
// result means that they are used up.
std::string TakeEffect(Session& session, const zgame::DataRow& item, int count, const std::string& purpose) {
  const auto effect = effects.find(item.GetInt("INT_OpType"));
  // A registered effect takes precedence over the preview, so a feature can replace the usual
  // opening of a box.
  if (effect != effects.end()) return effect->second(session, item, count, purpose);
  if (!HasEffect(item)) return "This does nothing on a practice server. You keep it.";
  GiveItems(session, InBoxes(session, item, count), REASON_OPEN_BOX);
  return "";
}

// Multiplies before it divides, and rounds down: during the event, 25 diamonds become 225 / 10 =
// 22. The count is 64 bits wide, which keeps large orders from overflowing.
int64_t PriceOf(Session& session, int item, int64_t count) {
  constexpr int kTenths = 9;  // tenths of the usual price, while the event for spending diamonds runs
  const int64_t price = CommUIFunc_GetShopPrice(item) * count;
  return RunsNow(session, SOLO_EVENT_DIAMONDS_CONSUMPTION) ? price * kTenths / 10 : price;
}

// Sells items, which go into the bag or are used at once. Refuses the request if the items can't be used at the moment.
void Buy(Session& session, const protocol::BuyItemInfo& request) {
  const zgame::DataRow item = GetGameData(DataFileItem, request.itemid());
  // Operation 0 asks for the bag. Items without an effect go there too, because there is nothing
  // to use at once.
  const bool intoBag = request.operation() == 0 || !HasEffect(item);
  // Only operation 0 goes through PriceOf and its event price. Other operations pay the usual
  // price, even if the item ends up in the bag.
  const int64_t price = request.operation() == 0 ? PriceOf(session, request.itemid(), request.cnt())
                                                 : int64_t{CommUIFunc_GetShopPrice(request.itemid())} * request.cnt();
  // A negative count would make the price negative, and subtracting that below would add diamonds.
  if (request.cnt() <= 0 || price <= 0)
    return session.Acknowledge(BUY_ITEM_REQ, ErrorCode::ITEM_CNT_ERR, "The shop doesn't sell this.");
  if (!IsOfUse(session, request.itemid()))
    return session.Refuse(BUY_ITEM_REQ, "The shop only sells this while there is a use for it.");
  if (session.role->Amount(RES_DIAMOND) < price) return session.Acknowledge(BUY_ITEM_REQ, ErrorCode::DIAMOND_LIMIT);
  // The effect comes before the payment, so that a refusal costs nothing. This relies on the check
  // of the diamonds above, since nothing checks them again afterwards.
  const std::string why = intoBag ? "" : TakeEffect(session, item, request.cnt(), request.param());
  if (!why.empty()) return session.Refuse(BUY_ITEM_REQ, why);
  GiveResource(session, RES_DIAMOND, -price);
  if (intoBag) GiveItem(session, request.itemid(), request.cnt());
  session.Send(BUY_ITEM_ACK, request);
}

// Takes items out of the bag. If there are too few, refuses the request and returns false.
bool TakeFromBag(Session& session, int request, int item, int count) {
  // A count below zero must not get through: GiveItem with the negated count would then add items.
  if (count <= 0 || session.role->ItemAmount(item) < count) {
    session.Acknowledge(request, ErrorCode::ITEM_CNT_ERR, "You have too few of these.");
    return false;
  }
  GiveItem(session, item, -count);
  return true;
}

// Takes the items first and returns them if the effect refuses. Effects therefore see the bag
// without the items in use, which InBoxes needs for its choice.
void Use(Session& session, const protocol::UseItemInfo& request) {
  if (!TakeFromBag(session, USE_ITEM_REQ, request.itemid(), request.itemcnt())) return;
  const std::string why =
      TakeEffect(session, GetGameData(DataFileItem, request.itemid()), request.itemcnt(), request.param());
  if (why.empty()) return session.Send(USE_ITEM_ACK, request);
  GiveItem(session, request.itemid(), request.itemcnt());
  session.Refuse(USE_ITEM_REQ, why);
}

// The gift is either bought on the spot or taken from the bag. Both ways are settled before
// anything is counted or posted, and a failure in either ends the request.
void SendGift(Session& session, const protocol::DonateItemInfo& request) {
  const int item = request.item().id(), count = static_cast<int>(request.item().amount());
  if (request.flag() == SEND_GIFT_FLAG_BUY) {
    const int64_t price = int64_t{CommUIFunc_GetShopPrice(item)} * count;
    if (count <= 0 || price <= 0)
      return session.Acknowledge(DONATE_ITEM_REQ, ErrorCode::ITEM_CNT_ERR, "The shop doesn't sell this.");
    if (!PayDiamonds(session, DONATE_ITEM_REQ, price)) return;
  } else if (!TakeFromBag(session, DONATE_ITEM_REQ, item, count)) {
    return;
  }
  protocol::DonateItemInfo answer = request;
  *answer.mutable_senditem() = request.item();
  CountGift(session, request.dstid(), item, count);
  auto& players = session.practice.world.roles;
  // Only players among the world's roles get mail. For other recipients, the gift is still paid
  // for, counted and acknowledged.
  if (const auto to = players.find(request.dstid()); to != players.end())
    PostGift(session.practice, to->second, "A gift from " + session.role->user.name(), "This is for you.", {{item, count}});
  session.Send(DONATE_ITEM_ACK, answer);
}

// Opens a box that contains one of several items: the first request receives the choices, the second one the chosen item.
void ChooseFromBox(Session& session, const protocol::ItemExchange& request) {
  constexpr int kAskChoices = 1;
  const ItemList choices = GetItemList(GetGameData(DataFileItem, request.itemid()).GetChar("Box_Preview"));
  protocol::ItemExchange answer = request;
  // Both types only ask for the list. Nothing leaves the bag yet, so the player can ask again.
  if (request.optype() == kAskChoices || request.optype() == TYPE_PULL_OPTIONAL) {
    for (const ItemCount& choice : choices) {
      protocol::ItemExchangeNode& node = *answer.add_nodes();
      // The node is already in the list when its size is read, so the indexes start at 1.
      node.set_index(answer.nodes_size());
      node.add_itemsget()->set_id(choice.id);
      node.mutable_itemsget(0)->set_amount(choice.count);
    }
    return session.Send(ITEM_EXCHANGE_ACK, answer);
  }
  // The choice is looked up before the box is taken, because TakeFromBag removes it immediately. A
  // choice without an ID ends the request with the bag unchanged.
  const ItemCount chosen = At(choices, request.index());
  if (!chosen.id || !TakeFromBag(session, ITEM_EXCHANGE_REQ, request.itemid(), request.itemcnt())) return;
  protocol::ProItemInfo& item = *answer.add_items();
  item.set_id(chosen.id);
  // One choice applies to all boxes of the request: 5 pieces from each of 3 boxes make 15.
  item.set_amount(chosen.count * request.itemcnt());
  GiveItem(session, chosen.id, item.amount());
  session.Send(ITEM_EXCHANGE_ACK, answer);
}

// Reports status 0 for gods 1 to 3, regardless of the player.
void SendGods(Session& session) {
  protocol::GodPowerList gods;
  for (int god = 1; god <= 3; ++god) gods.add_statuslist(0);
  session.Send(GOD_POWER_ACK, gods);
}
}  // namespace

// Each operation has one effect. Registering it again replaces the earlier one.
void Item_For(int operation, UseItem use) { effects[operation] = std::move(use); }
// For effects that can't refuse: the wrapper returns an empty text each time, so the items are
// always used up.
void Item_On(int operation, void (*use)(Session&, const zgame::DataRow& item, int count)) {
  Item_For(operation, [=](Session& session, const zgame::DataRow& item, int count, const std::string&) {
    use(session, item, count);
    return std::string();
  });
}

ANSWERS(Bag) {
  // These resource constants double as INT_OpType here. One function serves all four, since it
  // derives the resource from the item's row.
  for (const int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) Item_On(resource, &UseResource);
  Item_On(ITEM_OP_ACTION_POINTS, &UsePoints<RES_ACTION>);
  Item_On(ITEM_OP_REBEL_POINTS, &UsePoints<RES_REBEL_POINT>);
  answers.Add(BUY_ITEM_REQ, &Buy);
  answers.Add(USE_ITEM_REQ, &Use);
  answers.Add(DONATE_ITEM_REQ, &SendGift);
  answers.Add(ITEM_EXCHANGE_REQ, &ChooseFromBox);
  answers.Add(GOD_POWER_REQ, &SendGods);
}

}  // namespace practice
