/*
 * Builds an event's wheel, draws prizes from it and posts the chests that the points fill. Wheel
 * computes the whole page from the event type and the draws of this round, then lets the event's
 * own hook change it. DrawPrizes takes its price and prizes from the same result, so a draw
 * matches the page. The block at the end ties the events to these functions, and PostChests serves
 * draws that count their points elsewhere.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "practice/Bag.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/shop2.pb.h"

// Events with a wheel. Each draw wins a prize and gives points that fill chests.
namespace practice {
namespace {
using Draws = std::map<int, int>;  // by type of event
constexpr int kDrawPoints = 50;

// Returns the special item of a wheel, which is at every third place. Returns 0 if the wheel has none.
int SpecialPrize(int type, int place) {
  constexpr int kRuneDust = 20501, kFirstTitan = 5101;
  if (type == SOLO_EVENT_RUNE_PKG) return kRuneDust;
  // Places 3, 6, 9 and 12 give 5104, 5107, 5110 and 5103; the remainder keeps the ID within ten
  // titans.
  return type == SOLO_EVENT_TITAN_TURN ? kFirstTitan + place % 10 : 0;
}

protocol::TurntableList Wheel(const Role& role, int type) {
  protocol::TurntableList wheel;
  wheel.set_eventtype(type);
  for (int place = 1; place <= 12; ++place) {
    protocol::TurntableNode& node = *wheel.add_nodes();
    node.set_index(place);
    const int special = place % 3 ? 0 : SpecialPrize(type, place);
    node.mutable_item()->set_id(special ? special : EventItem(place));
    node.mutable_item()->set_amount(place);
  }
  for (int step = 1; step <= 3; ++step) {
    protocol::ProChest& chest = *wheel.add_chests();
    chest.set_index(step);
    // At 50 points a draw, the chests at 100, 200 and 300 fill after 2, 4 and 6 draws.
    chest.set_point(step * 100);
    AddItems(*chest.mutable_items(), {{EventItem(step), step * 2}});
  }
  wheel.mutable_item()->set_id(kLuckyTicket);
  wheel.mutable_item()->set_amount(1);
  const Draws& draws = ThisRound(role).Of<Draws>("draws");
  // A lookup that adds nothing, since the role is const here. A type without draws has 0 points.
  const auto drawn = draws.find(type);
  wheel.set_curpoint(drawn == draws.end() ? 0 : drawn->second * kDrawPoints);
  // Comes last so that the hook can replace any default above, such as the ticket, its amount or
  // the points.
  if (const auto complete = EventOf(type).wheel) complete(role, wheel);
  return wheel;
}
void SendWheel(Session& session, const protocol::SingleInt32& type) {
  session.Send(TURNTABLE_LIST_ACK, Wheel(*session.role, type.id()));
}

// Makes the given number of draws: takes tickets, gives prizes and points. Returns false if the request was refused.
bool DrawPrizes(Session& session, int request, int times, protocol::TurntableAck& won) {
  // The caller must have set the event type in won.
  const int type = won.eventtype();
  // Taken before the draws are counted, because the new points and the chests are worked out from
  // the old ones.
  const protocol::TurntableList before = Wheel(*session.role, type);
  const int64_t price = int64_t{before.item().amount()} * times;
  const bool open = RunsNow(session, type);
  if (!open || session.role->ItemAmount(before.item().id()) < price) {
    session.Refuse(request, open ? "You need a ticket." : "This event isn't open now.");
    return false;
  }
  // Counted only after both refusals, so a refused draw leaves no trace.
  ThisRound(*session.role).Of<Draws>("draws")[type] += times;
  ItemList changes{{before.item().id(), -price}};
  for (int i = 0; i < times; ++i) {
    // Steps of 5 around 12 places meet every place once before one repeats, as long as the clock
    // shows the same time. From a remainder of 10 the places are 11, 4 and 9.
    won.set_index(1 + (zgame::DeviceTime() + i * 5) % before.nodes_size());
    *won.add_awarditems() = before.nodes(won.index() - 1).item();
    // The index i fits only if won came in without items.
    changes.push_back({won.awarditems(i).id(), won.awarditems(i).amount()});
  }
  *won.mutable_get() = won.awarditems(times - 1);
  *won.mutable_item() = before.item();
  won.set_curpoint(before.curpoint() + times * kDrawPoints);
  // The price, as a negative amount, and the prizes go into the bag in one call.
  GiveItems(session, changes);
  if (EventOf(type).postsChests) PostChests(session, type, before.curpoint(), won.curpoint());
  return true;
}
void Draw(Session& session, const protocol::SingleInt32& type) {
  protocol::TurntableAck won;
  won.set_eventtype(type.id());
  if (!DrawPrizes(session, TURNTABLE_REQ, 1, won)) return;
  // Only this single draw reports a deed and sends its answer itself; DrawTimes does neither.
  session.Did({Deed::Draw, 1, type.id()});
  session.Send(TURNTABLE_ACK, won);
}
bool DrawTimes(Session& session, int times, protocol::TurntableAck& won) {
  return DrawPrizes(session, TURNTABLE_NEW_REQ, times, won);
}

// The feast of the titans takes torches instead of tickets. Each draw also gives a garland for its market.
constexpr int kFeastTicket = 17769, kFeastCoin = 17770;
void DescribeFeast(const Role&, protocol::TurntableList& wheel) {
  wheel.mutable_item()->set_id(kFeastTicket);
  wheel.mutable_item()->set_amount(10);
  // Counts from 0, so the places with index 1, 4, 7 and 10 change. They keep the amounts that
  // Wheel gave them.
  for (int place = 0; place < wheel.nodes_size(); place += 3) wheel.mutable_nodes(place)->mutable_item()->set_id(5109);
}
bool DrawAtFeast(Session& session, int times, protocol::TurntableAck& won) {
  if (!DrawTimes(session, times, won)) return false;
  // Given only after a successful draw. DrawPrizes has already set the prize to show, so the
  // garland joins the list without taking its place.
  GiveItem(session, kFeastCoin, times);
  AddItems(*won.mutable_awarditems(), {{kFeastCoin, times}});
  return true;
}

// Adds a ticket to the reward of each quest. The quests' points fill chests of their own. On the wheel of titans, every
// second quest is a challenge.
void DescribeQuests(Session&, protocol::TurntableQuestList& quests) {
  // Removes the chests that the list came with, in both columns, so that only the three at 20, 40
  // and 60 points remain.
  quests.clear_chests();
  quests.clear_seniorchests();
  for (int step = 1; step <= 3; ++step) {
    protocol::ProChest& chest = *quests.add_chests();
    chest.set_index(step);
    chest.set_point(step * 20);
    AddItems(*chest.mutable_items(), {{EventItem(step), step * 3}});
  }
  for (protocol::TurntableQuest& quest : *quests.mutable_quests()) AddItems(*quest.mutable_items(), {{kLuckyTicket, 1}});
  quests.set_resettime(DayOf(zgame::DeviceTime()) + kDay);
  if (quests.eventtype() != SOLO_EVENT_TITAN_TURN) return;
  // Starts at 1 because the list counts from 0. The start time is the moment of this call, so it
  // moves each time the list is described.
  for (int i = 1; i < quests.quests_size(); i += 2) quests.mutable_quests(i)->set_starttime(zgame::DeviceTime());
}

void SendChests(Session& session, const protocol::SingleInt32& type) {
  session.Send(TURNTABLE_CHEST_NTF, Wheel(*session.role, type.id()));
}
}  // namespace

// Posts the chests above the old points, up to and including the new ones. Going from 50 to 150
// posts the chest at 100; going on from 100 to 200 posts only the one at 200, so calls that follow
// on from each other never post a chest twice. The points come from the caller, since the draws
// may already be counted.
void PostChests(Session& session, int type, int64_t before, int64_t points) {
  const protocol::TurntableList wheel = Wheel(*session.role, type);
  for (const protocol::ProChest& chest : wheel.chests())
    if (before < chest.point() && chest.point() <= points)
      PostGift(session, EventName(type), "You have filled a chest.", chest.items());
}

ANSWERS(Wheels) {
  constexpr int kCrystal = 7585, kWreath = 6003, kCupCoin = 17648;  // items of other events
  EventOf(SPECIAL_EVENT_GIFT).postsChests = true;
  for (const int type : {SPECIAL_EVENT_GIFT, SOLO_EVENT_ITEM}) EventOf(type).takes = {kLuckyTicket};
  EventOf(SPECIAL_EVENT_TURN_TABLE).needs = {SOLO_EVENT_MID_AUTUMN_PKG};
  EventOf(SOLO_EVENT_START_TURN_TABLE).needs = {SOLO_EVENT_START_TURN_TABLE_PKG};
  EventOf(SOLO_EVENT_RUNE_PKG).needs = {SOLO_EVENT_RUNE_TURN_TABLE_PKG};
  // These four wheels differ only in what SpecialPrize, DescribeQuests and the needs above make of
  // their type.
  for (int type : {SPECIAL_EVENT_TURN_TABLE, SOLO_EVENT_START_TURN_TABLE, SOLO_EVENT_RUNE_PKG, SOLO_EVENT_TITAN_TURN}) {
    EventKind& wheel = EventOf(type);
    wheel.takes = {kLuckyTicket};
    wheel.runsFromStart = wheel.renewsDaily = wheel.postsChests = true;
    wheel.quests = &DescribeQuests;
    wheel.draw = &DrawTimes;
  }
  EventOf(IAP_SPECIAL_EVENT_K).packs = [](protocol::IAPListInfo& packs) { SellEach(packs, {kLuckyTicket}); };
  EventOf(IAP_SPECIAL_EVENT_8).packs = [](protocol::IAPListInfo& packs) {
    SellEach(packs, {kLuckyTicket, kCupCoin});
    // One ticket pays for a draw, but one coin isn't enough for a bet.
    for (protocol::IAPPackageInfo& pack : *packs.mutable_list()) {
      protocol::ProItemInfo& item = *pack.mutable_list(0)->mutable_item();
      // If a bet takes at least 100 coins, a pack of 10 becomes one of 1000. Packs of tickets keep
      // their amount.
      if (item.id() == kCupCoin) item.set_amount(item.amount() * GetConstInt("MIN_GAMBLE_COIN_NUM"));
    }
  };
  EventOf(IAP_SPECIAL_EVENT_1).packs = [](protocol::IAPListInfo& packs) {
    SellEach(packs, {kLuckyTicket, kCrystal, kWreath});
  };
  EventOf(SOLO_EVENT_PKG_SHOW_1).runsFromStart = true;
  EventOf(SOLO_EVENT_NEW_TITAN).needs = {SOLO_EVENT_PKG_SHOW};
  EventOf(SOLO_EVENT_NEW_TITAN).takes = {kFeastTicket};
  EventOf(SOLO_EVENT_NEW_TITAN).wheel = &DescribeFeast;
  EventOf(SOLO_EVENT_NEW_TITAN).draw = &DrawAtFeast;
  EventOf(IAP_SPECIAL_EVENT).packs = [](protocol::IAPListInfo& packs) { SellEach(packs, {kFeastTicket}, 100); };
  answers.Add(TURNTABLE_LIST_REQ, &SendWheel);
  answers.Add(TURNTABLE_REQ, &Draw);
  answers.Add(TURNTABLE_CHEST_REQ, &SendChests);
}

}  // namespace practice
