#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Item.h"
#include "Enum/Relocate.h"
#include "UISystem/ShopPrice.h"
#include "core/GameData.h"
#include "core/Number.h"
#include "core/Numbered.h"
#include "event/quests/DiamondDiscount.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/events/Events.h"
#include "protobuf/event3.pb.h"

// What items do: the player buys them, uses them, gives them away.
namespace practice {

namespace {
std::map<int, void (*)(Session&, const zgame::DataRow&, int)> effects;  // of features, by INT_OpType

ItemList Times(ItemList items, int count) {
  for (ItemCount& item : items) item.count *= count;
  return items;
}

void AddResource(Session& session, int resource, int64_t amount) {
  constexpr int kItemUsed = 1;
  session.role->Add(resource, amount);
  protocol::SyncResourceInfo resources = session.role->resources;
  resources.set_reason(kItemUsed);
  session.Send(SYNC_RES_NTF, resources);
}

void TellShield(Session& session) {
  session.Send(USER_SHIELD_NTF, session.role->shield);
  SendMisc(session);
}
void RaiseShield(Session& session, int64_t milliseconds) {
  session.role->shield.set_shieldstart(zgame::ServerTime());
  session.role->shield.set_shieldend(zgame::ServerTime() + milliseconds);
  TellShield(session);
}
void EndProtection(Session& session) {
  Role& role = *session.role;
  if (role.veilEnd && !role.HasVeil()) {
    role.veilEnd = 0;
    SendMisc(session);
  }
  if (role.shield.shieldend() && !role.HasShield()) BreakShield(session);
}

void VeilCity(Session& session, int64_t milliseconds) {
  session.role->veilEnd = zgame::ServerTime() + milliseconds;
  SendMisc(session);
}

// Some boxes hold all that they show, others one of it: each the next.
ItemList InBoxes(const Session& session, const zgame::DataRow& box, int count) {
  constexpr int kHoldsOne = 60;  // what it does
  const ItemList shown = GetItemList(box.GetChar("Box_Preview"));
  if (box.GetInt("INT_OpType") != kHoldsOne || shown.empty()) return Times(shown, count);
  ItemList items;
  for (int i = 0; i < count; ++i) {
    const ItemCount& next = shown[(session.role->ItemAmount(box.GetInt("ID")) + i) % shown.size()];
    const auto same = std::ranges::find(items, next.id, &ItemCount::id);
    if (same == items.end()) items.push_back(next);
    else same->count += next.count;
  }
  return items;
}

// False: the item does nothing here, so it isn't used up.
bool TakeEffect(Session& session, int itemID, int count, const std::string& purpose) {
  const zgame::DataRow item = GetGameData(DataFileItem, itemID);
  const int64_t value = item.GetInt64("INT_OpValue") * count;
  const std::map<int, int> kPoints{{ITEM_OP_ACTION_POINTS, RES_ACTION}, {ITEM_OP_REBEL_POINTS, RES_REBEL_POINT}};
  const auto points = kPoints.find(item.GetInt("INT_OpType"));
  if (const int resource = ResourceOfItem(item.GetInt("INT_Type"), item.GetInt("INT_SubType"))) {
    AddResource(session, resource, value);
  } else if (points != kPoints.end()) {
    AddResource(session, points->second, value);
  } else if (item.GetInt("INT_OpType") == ITEM_OP_SHIELD) {
    RaiseShield(session, value * 1000);
  } else if (item.GetInt("INT_OpType") == ITEM_OP_VEIL) {
    VeilCity(session, value * 1000);
  } else if (item.GetInt("INT_OpType") == ITEM_OP_DIVINITY_POINTS) {
    AddDivinityPoints(session, value);
  } else if (const auto effect = effects.find(item.GetInt("INT_OpType")); effect != effects.end()) {
    effect->second(session, item, count);
  } else if (itemID == TELEPORT_ITEM_RANDOM) {
    MoveAnywhere(session);
  } else if (!item.GetChar("Box_Preview").empty()) {
    GiveItems(session, InBoxes(session, item, count), REASON_OPEN_BOX);
  } else {
    return City_UseItem(session, item, count, purpose);
  }
  return true;
}

void Buy(Session& session, const protocol::BuyItemInfo& request) {
  const bool intoBag = request.operation() == 0;
  const double discount = intoBag ? Event_UseDiamondDiscount(false, false) : 1;
  const int64_t price = GetIntPartOfNumber(CommUIFunc_GetShopPrice(request.itemid()) * discount * request.cnt());
  if (request.cnt() <= 0 || price <= 0)
    return session.Acknowledge(BUY_ITEM_REQ, ErrorCode::ITEM_CNT_ERR, "The shop does not sell this.");
  if (!intoBag && request.itemid() == TELEPORT_ITEM_RANDOM && !MayMove(session, BUY_ITEM_REQ)) return;
  if (!PayDiamonds(session, BUY_ITEM_REQ, price)) return;
  if (intoBag || !TakeEffect(session, request.itemid(), request.cnt(), request.param()))
    GiveItem(session, request.itemid(), request.cnt());
  session.Send(BUY_ITEM_ACK, request);
}

// Takes items out of the bag; refused when there are too few.
bool Take(Session& session, int request, int item, int count) {
  if (count <= 0 || session.role->ItemAmount(item) < count) {
    session.Acknowledge(request, ErrorCode::ITEM_CNT_ERR, "There are too few of these.");
    return false;
  }
  GiveItem(session, item, -count);
  return true;
}

void Use(Session& session, const protocol::UseItemInfo& request) {
  if (request.itemid() == TELEPORT_ITEM_RANDOM && !MayMove(session, USE_ITEM_REQ)) return;
  if (!Take(session, USE_ITEM_REQ, request.itemid(), request.itemcnt())) return;
  if (TakeEffect(session, request.itemid(), request.itemcnt(), request.param())) return session.Send(USE_ITEM_ACK, request);
  GiveItem(session, request.itemid(), request.itemcnt());
  session.Refuse(USE_ITEM_REQ, request.param().empty() ? "This does nothing on a practice server. You keep it."
                                                       : "There is nothing left to shorten. You keep it.");
}

void Give(Session& session, const protocol::DonateItemInfo& request) {
  const int item = request.item().id(), count = static_cast<int>(request.item().amount());
  if (request.flag() == SEND_GIFT_FLAG_BUY) {
    const int64_t price = int64_t{CommUIFunc_GetShopPrice(item)} * count;
    if (count <= 0) return session.Acknowledge(DONATE_ITEM_REQ, ErrorCode::ITEM_CNT_ERR);
    if (!PayDiamonds(session, DONATE_ITEM_REQ, price)) return;
  } else if (!Take(session, DONATE_ITEM_REQ, item, count)) {
    return;
  }
  protocol::DonateItemInfo answer = request;
  *answer.mutable_senditem() = request.item();
  CountGift(session, request.dstid(), item, count);
  session.Send(DONATE_ITEM_ACK, answer);
}

// One thing of several: first the choices, then the one that he has taken from so many.
void Exchange(Session& session, const protocol::ItemExchange& request) {
  constexpr int kAskChoices = 1;
  const ItemList choices = GetItemList(GetGameData(DataFileItem, request.itemid()).GetChar("Box_Preview"));
  protocol::ItemExchange answer = request;
  if (request.optype() == kAskChoices || request.optype() == TYPE_PULL_OPTIONAL) {
    for (const ItemCount& choice : choices) {
      protocol::ItemExchangeNode& node = *answer.add_nodes();
      node.set_index(answer.nodes_size());
      node.add_itemsget()->set_id(choice.id);
      node.mutable_itemsget(0)->set_amount(choice.count);
    }
    return session.Send(ITEM_EXCHANGE_ACK, answer);
  }
  const ItemCount chosen = At(choices, request.index());
  if (!chosen.id || !Take(session, ITEM_EXCHANGE_REQ, request.itemid(), request.itemcnt())) return;
  protocol::ProItemInfo& item = *answer.add_items();
  item.set_id(chosen.id);
  item.set_amount(chosen.count * request.itemcnt());
  GiveItem(session, chosen.id, item.amount());
  session.Send(ITEM_EXCHANGE_ACK, answer);
}

void TellGods(Session& session) {
  protocol::GodPowerList gods;
  for (int god = 1; god <= 3; ++god) gods.add_statuslist(0);
  session.Send(GOD_POWER_ACK, gods);
}
}  // namespace

void Item_On(int operation, void (*use)(Session&, const zgame::DataRow& item, int count)) { effects[operation] = use; }

void BreakShield(Session& session) {
  session.role->shield.Clear();
  TellShield(session);
}

ANSWERS(Bag) {
  answers.atLogin.push_back(&TellShield);
  answers.everyFrame.push_back(&EndProtection);
  answers.Add(BUY_ITEM_REQ, &Buy);
  answers.Add(USE_ITEM_REQ, &Use);
  answers.Add(DONATE_ITEM_REQ, &Give);
  answers.Add(ITEM_EXCHANGE_REQ, &Exchange);
  answers.Add(GOD_POWER_REQ, &TellGods);
}

}  // namespace practice
