/*
 * Runs two throwing games on one saved record and one kind of knife. The request handlers reach
 * their state through FateOf and BoardOf, which fill it on first use, so later steps can count on
 * offers, prizes and a target being there. A throw is paid for, gets a prize picked by a counter
 * in the record, and is then reported to the client. Login, midnight and building push whether the
 * monster game is open, and a frame handler replaces expired targets.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/GameConstants.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "host/Clock.h"
#include "practice/Bag.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/account2.pb.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/draw3.pb.h"

// The two lotteries with knives: a board with a fever of free throws, and the knives of fate, which hit monsters and chests.
namespace practice {
namespace {
constexpr auto kThrow = static_cast<Deed::Kind>(14);  // an action that only the alliance's knife event counts
// kOne and kTen serve as the id in a request, as the index of an offer and as the factor for its
// prize.
constexpr int kKnife = 4028, kOne = 1, kTen = 10, kSlots = 13;

// The counters outlive the targets and boards they number: atMonsters and atBoard pick prizes,
// targets picks the next monster or chest, and boards shifts the items of a new board.
struct Throws {
  protocol::EventKnife fate;
  protocol::KnifeList board;
  int atMonsters = 0, atBoard = 0, targets = 0, boards = 0;
};
void Keep(Saved& saved, Throws& record) { KEEP_ALL(saved, record, fate, board, atMonsters, atBoard, targets, boards); }
Throws& ThrowsOf(Session& session) { return session.role->records.Of<Throws>("Knives"); }

template <class List>
void AddToHistory(List& history, const ItemCount& item) {
  constexpr int kKept = 20;
  AddItems(history, {item});
  // Each call adds one item, so dropping the oldest entry is enough to stay at the limit.
  if (history.size() > kKept) history.erase(history.begin());
}

// ---- Monsters and chests

void NextTarget(Throws& record) {
  constexpr int kTargets[] = {EVENT_KNIFE_MONSTER, EVENT_KNIFE_CHEST_ONE, EVENT_KNIFE_MONSTER, EVENT_KNIFE_CHEST_TEN};
  constexpr int kLife = 60;
  protocol::KnifeMonster& target = *record.fate.mutable_monster();
  target.set_type(kTargets[record.targets++ % std::size(kTargets)]);
  // A chest has no life, so the first accepted throw finishes it. A monster's 60 points last for
  // five single knives at 12 each, or for one throw of ten.
  target.set_totalhp(target.type() == EVENT_KNIFE_MONSTER ? kLife : 0);
  target.set_curhp(target.totalhp());
  target.set_runtime(zgame::DeviceTime() + kHour);
}

protocol::EventKnife& FateOf(Session& session) {
  Throws& record = ThrowsOf(session);
  protocol::EventKnife& fate = record.fate;
  // The cost is set below and never cleared, so its presence tells that the rest is filled in.
  // ReplaceOldMonster relies on the same sign.
  if (fate.has_cost()) return fate;
  fate.set_totaldiamond(12'000);
  fate.set_onefreecnt(1);
  fate.set_tenfreecnt(0);
  fate.set_sendcnt(2);
  fate.mutable_cost()->set_id(kKnife);
  fate.mutable_cost()->set_amount(1);
  for (const auto& [name, diamonds] : {std::pair{"Kora", 350}, {"Damon", 120}}) {
    protocol::KnifeUser& winner = *fate.add_user();
    winner.set_user(name);
    winner.set_diamond(diamonds);
  }
  NextTarget(record);
  return fate;
}

void SendFate(Session& session, int reason) {
  // This is a copy, so the reason is sent without being stored in the record.
  protocol::EventKnife fate = FateOf(session);
  fate.set_optype(reason);
  session.Send(EVENT_KNIFE_NTF, fate);
}
void OpenFate(Session& session) { SendFate(session, TOTAL_CLIENT_REQ); }
void SendPool(Session& session) { session.Send(EVENT_KNIFE_DIAMOND_ACK, FateOf(session)); }

// Uses up free throws before knives. A throw of ten costs ten knives here, while the board asks
// for nine.
bool PayForFate(Session& session, protocol::EventKnife& fate, int count) {
  if (count == kOne && fate.onefreecnt() > 0) {
    fate.set_onefreecnt(fate.onefreecnt() - 1);
    return true;
  }
  if (count == kOne && fate.sendcnt() > 0) {
    fate.set_sendcnt(fate.sendcnt() - 1);
    return true;
  }
  if (count == kTen && fate.tenfreecnt() > 0) {
    fate.set_tenfreecnt(fate.tenfreecnt() - 1);
    return true;
  }
  return PayItems(session, EVENT_KNIFE_LOTERRY_REQ, {{kKnife, count}});
}

void ThrowAtMonster(Session& session, const protocol::SingleInt32& request) {
  const int count = request.id() == kTen ? kTen : kOne;
  protocol::EventKnife& fate = FateOf(session);
  const int target = fate.monster().type();
  // Each chest refuses the other number of knives, while a monster takes both. The check comes
  // before the payment, so a refused throw costs nothing.
  if (target == (count == kOne ? EVENT_KNIFE_CHEST_TEN : EVENT_KNIFE_CHEST_ONE))
    return session.Refuse(EVENT_KNIFE_LOTERRY_REQ, "This chest takes another number of knives.");
  if (!PayForFate(session, fate, count)) return;
  Throws& record = ThrowsOf(session);
  // The counter grows by one per request, even for ten knives. The prize uses its old value and
  // the diamonds its new one: the seventh request gets EventItem(6) and five diamonds, which leave
  // the pool.
  const ItemCount won{EventItem(record.atMonsters++), count};
  protocol::EventKnifeLottery answer;
  answer.set_diamond(record.atMonsters % 7 ? 0 : 5);
  fate.set_totaldiamond(fate.totaldiamond() + count - answer.diamond());
  constexpr int kWound = 12;
  protocol::KnifeMonster& monster = *fate.mutable_monster();
  monster.set_curhp(std::max<int64_t>(0, monster.curhp() - kWound * count));
  answer.set_dead(monster.curhp() == 0);
  // NextTarget overwrites the message that monster refers to. Death is therefore read before it,
  // and the copy below shows the client the next target instead of the dead one.
  if (answer.dead()) NextTarget(record);
  *answer.mutable_monster() = monster;
  answer.set_onefreecnt(fate.onefreecnt());
  answer.set_tenfreecnt(fate.tenfreecnt());
  answer.set_sendcnt(fate.sendcnt());
  answer.mutable_items()->set_id(won.id);
  answer.mutable_items()->set_amount(count);
  AddToHistory(*fate.mutable_history(), won);
  GiveItem(session, won.id, won.count);
  if (answer.diamond()) GiveResource(session, RES_DIAMOND, answer.diamond());
  session.Send(EVENT_KNIFE_LOTERRY_ACK, answer);
  session.Did({kThrow, count});
}

// ---- The board

void FillBoard(Throws& record) {
  constexpr int kPrice = 20;
  protocol::KnifeList& board = record.board;
  // Only the prizes are replaced. The offers, a running fever and the history survive a new board.
  board.clear_nodes();
  ++record.boards;
  for (int slot = 1; slot <= kSlots; ++slot) {
    protocol::TurntableNode& node = *board.add_nodes();
    node.set_index(slot);
    node.mutable_item()->set_id(EventItem(slot + record.boards));
    // Amounts cycle through 2, 3, 4 and 1. The last slot would get 2 by this rule, but holds 20.
    node.mutable_item()->set_amount(slot == kSlots ? 20 : slot % 4 + 1);
    if (slot == kSlots) node.set_color("ui_icon_BG_Golden.png");
  }
  board.set_resettime(DayOf(zgame::DeviceTime()) + kDay);
  board.set_refreshcost(kPrice);
}

void EndFever(protocol::KnifeList& board) {
  protocol::KnifeNode& one = *board.mutable_knife(0);
  board.set_isspecial(false);
  one.set_specialcnt(0);
  one.set_leftfreecnt(0);
  one.set_resettime(0);
}

protocol::KnifeList& BoardOf(Session& session) {
  Throws& record = ThrowsOf(session);
  protocol::KnifeList& board = record.board;
  if (board.knife().empty()) {
    for (const int count : {kOne, kTen}) {
      protocol::KnifeNode& offer = *board.add_knife();
      offer.set_index(count);
      offer.mutable_cost()->set_id(kKnife);
      offer.mutable_cost()->set_amount(count == kTen ? 9 : 1);
      offer.set_leftfreecnt(count == kOne);
    }
  }
  if (board.resettime() <= zgame::DeviceTime()) FillBoard(record);
  // An expired fever ends before a caller sees the offers, so a late throw can't use its free
  // throws.
  if (board.isspecial() && board.knife(0).resettime() <= zgame::DeviceTime()) EndFever(board);
  return board;
}
void SendBoard(Session& session) { session.Send(KNIFE_LIST_NTF, BoardOf(session)); }

// Updates the fever. Each fifth throw starts one with three free throws, unless one is running.
void UpdateFever(protocol::KnifeList& board, int throws) {
  constexpr int64_t kFever = 60'000;
  constexpr int kFeverThrows = 3;
  protocol::KnifeNode& one = *board.mutable_knife(0);
  if (board.isspecial()) {
    // The throw has already lowered the free count. After a start at the fifth throw, single
    // throws 6, 7 and 8 leave 2, 1 and 0, and the last one ends the fever.
    one.set_specialcnt(one.leftfreecnt());
    if (!one.specialcnt()) EndFever(board);
  } else if (throws % 5 == 0) {
    board.set_isspecial(true);
    one.set_specialcnt(kFeverThrows);
    one.set_leftfreecnt(kFeverThrows);
    one.set_resettime(zgame::DeviceTime() + kFever);
  }
}

void ThrowAtBoard(Session& session, const protocol::SingleInt32& request) {
  protocol::KnifeList& board = BoardOf(session);
  // The comparison is the index: 0 is the offer for one knife and 1 the offer for ten, in the
  // order in which BoardOf adds them.
  protocol::KnifeNode& offer = *board.mutable_knife(request.id() == kTen);
  if (offer.leftfreecnt() > 0) offer.set_leftfreecnt(offer.leftfreecnt() - 1);
  else if (!PayItems(session, KNIFE_REQ, {{offer.cost().id(), offer.cost().amount()}})) return;
  Throws& record = ThrowsOf(session);
  // 5 and 13 share no divisor, so thirteen throws in a row reach each slot once. The first lands
  // at index 5, the second at 10, the third at 15 % 13 = 2 and the fifth at 12, the golden slot.
  const int slot = ++record.atBoard * 5 % kSlots;
  const protocol::ProItemInfo& prize = board.nodes(slot).item();
  const ItemCount won{prize.id(), int64_t{prize.amount()} * offer.index()};
  protocol::KnifeAck answer;
  answer.set_pos(slot + 1);
  answer.set_index(offer.index());
  answer.mutable_item()->set_id(won.id);
  answer.mutable_item()->set_amount(static_cast<int>(won.count));
  AddToHistory(*board.mutable_history(), won);
  GiveItem(session, won.id, won.count);
  session.Send(KNIFE_ACK, answer);
  UpdateFever(board, record.atBoard);
  SendBoard(session);
}

void RenewBoard(Session& session) {
  protocol::KnifeList& board = BoardOf(session);
  if (!PayDiamonds(session, KNIFE_REFRESH_REQ, board.refreshcost())) return;
  FillBoard(ThrowsOf(session));
  session.Send(KNIFE_REFRESH_ACK);
  SendBoard(session);
}

void SendWhetherOpen(Session& session) {
  protocol::CommonGsConfigNtf config;
  config.set_eventknifeopen(IsListed(session, ALLIANCE_EVENT_KNIFE));
  session.Send(COMMON_GS_CONFIG_NTF, config);
  if (config.eventknifeopen()) SendFate(session, SERVER_PUSH_FREE);
}

// Replaces a monster or chest whose time is over.
void ReplaceOldMonster(Session& session) {
  Throws& record = ThrowsOf(session);
  // This runs on each frame. Without the first test, it would set up the game for players who
  // haven't opened it yet.
  if (!record.fate.has_cost() || record.fate.monster().runtime() > zgame::DeviceTime()) return;
  NextTarget(record);
  SendFate(session, SERVER_PUSH_MONSTER);
}
}  // namespace

ANSWERS(Knives) {
  EventOf(ALLIANCE_EVENT_KNIFE).ways = {{kThrow, 10}};
  EventOf(ALLIANCE_EVENT_KNIFE).takes = {kKnife};
  EventOf(ALLIANCE_EVENT_KNIFE).isHeld = [](const Session& session) { return HasPlaceFor(session, MainCity_Type_Treater); };
  answers.atLogin.push_back(&SendWhetherOpen);
  answers.atMidnight.push_back(&SendWhetherOpen);
  answers.everyFrame.push_back(&ReplaceOldMonster);
  answers.atDeed.push_back([](Session& session, const Deed& deed) {
    if (deed.kind == Deed::Build) SendWhetherOpen(session);  // the theater may be complete now
  });
  answers.Add(EVENT_KNIFE_REQ, &OpenFate);
  answers.Add(EVENT_KNIFE_DIAMOND_REQ, &SendPool);
  answers.Add(EVENT_KNIFE_LOTERRY_REQ, &ThrowAtMonster);
  answers.Add(KNIFE_LIST_REQ, &SendBoard);
  answers.Add(KNIFE_REQ, &ThrowAtBoard);
  answers.Add(KNIFE_REFRESH_REQ, &RenewBoard);
}

}  // namespace practice
