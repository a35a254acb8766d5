/*
 * Runs a card game in which the player wishes for a main prize and then turns cards until it
 * appears. Wish stores the choice, Flip decides whether a card hides it, and a find clears the
 * cards and the wish and moves the table to the next round. The other handlers only describe this
 * state. All of them share one Table, kept with the data of the current round of events, and an
 * empty `flipped` has a meaning of its own: the next card is free.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "host/Clock.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/shop2.pb.h"

// A card game with thirty cards per round. One of them hides the main prize that the player has chosen.
namespace practice {
namespace {
constexpr int kType = SOLO_EVENT_FLIP_BRAND, kCards = 30, kRounds = 5, kBigPrizes = 4, kCoin = 17771;

struct Table {
  int round = 1;
  int wish = 0;                // the chosen main prize, 1 to kBigPrizes. 0: none yet
  int wishRound = 0;           // the round from which the main prize was chosen
  std::map<int, int> flipped;  // the prize by card
  std::map<int, int> found;    // how often each main prize was won, by KeyOf
};
void Keep(Saved& saved, Table& table) { KEEP_ALL(saved, table, round, wish, wishRound, flipped, found); }
Table& TableOf(Session& session) { return ThisRound(*session.role).Of<Table>("cards"); }

// Gives every pair of round and prize its own key from 1 to 20: round 2 with prize 3 is 1 * 4 + 3
// = 7.
int KeyOf(int round, int prize) { return (round - 1) * kBigPrizes + prize; }

// `prize` has to be from 1 to kBigPrizes, because it indexes kItems. Callers check it before the
// call.
protocol::FlipBrandBigRewardInfo BigPrize(Session& session, int round, int prize) {
  constexpr int kItems[] = {1003, 4500, 304, 4001}, kTimes = 2;
  protocol::FlipBrandBigRewardInfo info;
  info.set_round(round);
  info.set_id(prize);
  info.mutable_items()->set_id(kItems[prize - 1]);
  info.mutable_items()->set_amount(round * prize);
  info.set_totalcnt(kTimes);
  // Looking up a key that isn't in the map adds it with 0, which is why this works before the
  // first win. Each main prize can be won twice per round number.
  info.set_selectcnt(std::max(0, kTimes - TableOf(session).found[KeyOf(round, prize)]));
  return info;
}

// The prize depends only on the number: number 7 gives 1 + 7 % 5 = 3 pieces.
ItemCount Prize(int number) { return {EventItem(number), 1 + number % 5}; }

void FillPrice(const Table& table, protocol::ProItemInfo& price) {
  price.set_id(kCoin);
  price.set_amount(table.flipped.empty() ? 0 : 1);  // the first card of a round is free
}

void SendBoard(Session& session, const protocol::SingleInt32&) {
  const Table& table = TableOf(session);
  protocol::FlipBrandList board;
  board.set_eventtype(kType);
  board.set_round(table.round);
  board.set_free(table.flipped.empty());
  FillPrice(table, *board.mutable_costitem());
  // Stops before kCards, so 29 ordinary prizes are listed and one card remains for the main prize.
  for (int number = 1; number < kCards; ++number) AddItems(*board.mutable_rewards(), {Prize(number)});
  for (const auto& [card, number] : table.flipped) {
    protocol::FlippedBrandInfo& turned = *board.add_flippedrewards();
    turned.set_index(card);
    turned.set_id(Prize(number).id);
    turned.set_amount(static_cast<int>(Prize(number).count));
  }
  session.Send(FLIP_BRAND_LIST_ACK, board);
}

void SendBigPrizes(Session& session, const protocol::SingleInt32&) {
  const Table table = TableOf(session);
  protocol::FlipBrandBigRewardList prizes;
  prizes.set_eventtype(kType);
  prizes.set_round(table.round);
  // Lists all twenty main prizes, including those of rounds that the player hasn't reached. Wish
  // refuses those.
  for (int round = 1; round <= kRounds; ++round)
    for (int prize = 1; prize <= kBigPrizes; ++prize) *prizes.add_bigrewards() = BigPrize(session, round, prize);
  if (table.wish) *prizes.mutable_bigreward() = BigPrize(session, table.wishRound, table.wish);
  session.Send(FLIP_BRAND_BIG_REWARD_LIST_ACK, prizes);
}

void Wish(Session& session, const protocol::FlipBrandSelectRewardReq& request) {
  Table& table = TableOf(session);
  const int round = request.curround(), prize = request.id();
  // The order matters: BigPrize may only be called after the range of `prize` has been checked.
  // Prizes of earlier rounds can still be chosen while they have wins left, and a new wish
  // replaces the old one even if cards are already turned.
  if (round < 1 || round > table.round || prize < 1 || prize > kBigPrizes || !BigPrize(session, round, prize).selectcnt())
    return session.Refuse(FLIP_BRAND_SELECT_REWARD_REQ, "You can't wish for this now.");
  table.wish = prize;
  table.wishRound = round;
  protocol::SingleInt32 answer;
  answer.set_id(prize);
  session.Send(FLIP_BRAND_SELECT_REWARD_ACK, answer);
}

void Flip(Session& session, const protocol::FlipBrandReq& request) {
  Table& table = TableOf(session);
  const int card = request.index(), price = table.flipped.empty() ? 0 : 1;
  // Without a wish, `wish` is 0 and BigPrize below would read before the start of its items.
  if (!table.wish || card < 1 || card > kCards || table.flipped.contains(card))
    return session.Refuse(FLIP_BRAND_REQ, "This card can't be turned.");
  if (session.role->ItemAmount(kCoin) < price) return session.Refuse(FLIP_BRAND_REQ, "You need a coin for this card.");
  const int left = kCards - static_cast<int>(table.flipped.size());
  // With eight or more cards left, about one in eight moments finds the main prize. With three
  // left it is one in three, and for the last card the divisor is 1, so the prize is certain to
  // appear within thirty cards.
  const bool found = zgame::DeviceTime() % std::min(left, 8) == 0;
  const protocol::FlipBrandBigRewardInfo big = BigPrize(session, table.wishRound, table.wish);
  // Both the prize and `price` are fixed before the table changes. Afterwards the wish would be
  // gone and the card would look free.
  const ItemCount won = found ? ItemCount{big.items().id(), big.items().amount()} : Prize(card);
  table.flipped[card] = card;
  if (found) {
    ++table.found[KeyOf(table.wishRound, table.wish)];
    // The last round repeats, as the number stops at kRounds.
    table.round = std::min(table.round + 1, kRounds);
    table.wish = table.wishRound = 0;
    table.flipped.clear();
  }
  GiveItems(session, {{kCoin, -price}, won});
  protocol::FlipBrandAck answer;
  answer.set_eventtype(kType);
  answer.mutable_getitem()->set_id(won.id);
  answer.mutable_getitem()->set_amount(static_cast<int>(won.count));
  // Describes the next card, not this one: after a find the table is empty again, so the answer
  // says that the next card is free.
  answer.set_free(table.flipped.empty());
  FillPrice(table, *answer.mutable_costitem());
  answer.set_ifbigaward(found);
  session.Send(FLIP_BRAND_ACK, answer);
}

void SendRemainingPrizes(Session& session, const protocol::SingleInt32&) {
  const Table& table = TableOf(session);
  std::map<int, std::pair<int, int>> rest;  // by item: the number of cards with it, and how many of them aren't turned yet
  for (int card = 1; card <= kCards; ++card) {
    // Cards whose prizes are the same item share one entry, so the counts can be above 1.
    auto& [all, left] = rest[Prize(card).id];
    ++all;
    left += !table.flipped.contains(card);
  }
  protocol::FlipBrandRemainingList list;
  list.set_eventtype(kType);
  for (const auto& [item, counts] : rest) {
    protocol::RemainingRewardInfo& entry = *list.add_remainingrewards();
    entry.set_id(item);
    entry.set_totalcnt(counts.first);
    entry.set_selectcnt(counts.second);
  }
  session.Send(FLIP_BRAND_REMAINING_LIST_ACK, list);
}
}  // namespace

// Only Flip and Wish, the requests that make a move, are handed to OnlyDuring. The ones that just
// show the table aren't.
ANSWERS(CardFlip) {
  EventOf(kType).runsFromStart = true;
  EventOf(kType).takes = {kCoin};
  EventOf(IAP_SPECIAL_EVENT_3).packs = [](protocol::IAPListInfo& packs) {
    SellEach(packs, {kCoin});
  };  // the card game's page opens these packs
  answers.Add(FLIP_BRAND_LIST_REQ, &SendBoard);
  answers.Add(FLIP_BRAND_BIG_REWARD_LIST_REQ, &SendBigPrizes);
  answers.Add(FLIP_BRAND_SELECT_REWARD_REQ, &Wish);
  answers.Add(FLIP_BRAND_REQ, &Flip);
  answers.Add(FLIP_BRAND_REMAINING_LIST_REQ, &SendRemainingPrizes);
  OnlyDuring(kType, answers, {FLIP_BRAND_REQ, FLIP_BRAND_SELECT_REWARD_REQ});
}

}  // namespace practice
