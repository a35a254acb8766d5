/*
 * Runs a game of 30 cards in which the player wishes for a big prize and then turns cards until it
 * is found. Two lists from the server make up a round; they gather in m_next and replace m_round
 * together, so the page never mixes two rounds. Flips and wishes are sent as requests, and their
 * responses edit m_round, start the animation and then announce the news. A flag on the board node
 * keeps repaints and touches away from the cards while they move. Finding the big prize requests
 * both lists again after a pause.
 */
#include "event/shops/CardFlip.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Icon.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RewardShow.h"
#include "UISystem/Tips.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Schedule.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "event/festival/PackStore.h"
#include "host/Actions.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"

using protocol::FlipBrandAck;
using protocol::FlipBrandBigRewardList;
using protocol::FlipBrandList;

namespace {
constexpr char kPage[] = "UI/Event_SummerParty", kWishPage[] = "UI/Event_SummerPartyWishAward";
// Cards count from 1. Card 13 is the third one in the third row of five.
constexpr int kType = SOLO_EVENT_FLIP_BRAND, kCards = 30, kInRow = 5, kMiddle = 13;
constexpr double kTurn = 0.1;  // seconds for half a turn of a card

struct Round {
  Held<FlipBrandList> board;
  Held<FlipBrandBigRewardList> prizes;
};
struct State {
  // Code that reads m_round dereferences both lists, so it may run only after the first round has
  // started.
  Round m_round, m_next;     // the next round starts when both of its lists have arrived
  // Kept from the request until the response, which is applied to this card.
  int m_card = 0;            // the position of the card that the player turns
  BigPrize m_requestedWish;  // stored as the wish when the server accepts it
  Wanted m_flipRequest, m_wishRequest;
} state;

// Looks up the list's own entry for a prize, because its selectcnt tells whether the prize is
// still available. Round, ID, item and amount must all match. The pointer leads into m_round and
// mustn't be kept when the lists change.
const BigPrize* Find(const BigPrize& prize) {
  const auto isSame = [&](const BigPrize& other) {
    return other.round() == prize.round() && other.id() == prize.id() && other.items().id() == prize.items().id() &&
           other.items().amount() == prize.items().amount();
  };
  const auto& all = state.m_round.prizes->bigrewards();
  const auto found = std::ranges::find_if(all, isSame);
  return found == all.end() ? nullptr : &*found;
}
// The event is over when no big prize can be chosen any more. An empty list counts as over, too.
bool IsOver() {
  return std::ranges::all_of(state.m_round.prizes->bigrewards(),
                             [](const BigPrize& prize) { return prize.selectcnt() == 0; });
}
// A wish whose selectcnt has fallen to 0 counts as no wish, so the player must choose again before
// the next flip.
bool HasWish() { return CardFlip_Wish().selectcnt() > 0; }

// ---- The board. A refresh of the page doesn't change it while cards move.

Node Board(const Node& page) { return UI_Find(page, "Board"); }
// The flag is stored in the board node and not in state, so it disappears with the page and a
// newly opened page starts with resting cards.
bool Moves(const Node& page) { return Board(page).getIntUserData() != 0; }
void SetMoving(const Node& page, bool moves) { Board(page).setIntUserData(moves); }
Node Card(const Node& page, int card) { return UI_GetNode(Board(page), "Card" + std::to_string(card)); }

// An item ID of 0 means a card that is face down: white and without an icon.
void ShowCard(const Node& card, ItemCount item) {
  constexpr Color kUp{188, 179, 169}, kDown{255, 255, 255};
  UI_GetNode(card, "Card").setColor(item.id ? kUp : kDown);
  const Node icon = UI_GetNode(card, "Item");
  icon.setVisible(item.id != 0);
  if (!item.id) return;
  Util_SetIconByItemID(icon, item.id, item.count);
  UI_ShowItemInfoOnTouch(icon, item.id);
}

void Flip(const Page& page, int card) {
  const FlipBrandList& board = *state.m_round.board;
  // The checks run from the board to the wish to the cost, and the first that fails ends the flip.
  // A free flip skips the cost. Nothing changes on the board here; that waits for
  // Event_FLIP_BRAND_ACK.
  if (Moves(page)) return;
  if (!HasWish()) return Tip("LC_EVENT_SummerParty_text3");
  if (!board.free() && Util_GetItemCount(board.costitem().id()) < board.costitem().amount())
    return Tip("LC_ALERT_ITEM_NOT_ENOUGH");
  state.m_card = card;
  protocol::FlipBrandReq request;
  request.set_index(card);
  request.set_type(kType);
  Request(FLIP_BRAND_REQ, request, state.m_flipRequest);
}

void ShowPlay(const Page& page) {
  const auto& turned = state.m_round.board->flippedrewards();
  for (int i = 1; i <= kCards; ++i) {
    const auto won = std::ranges::find(turned, i, &protocol::FlippedBrandInfo::index);
    const Node card = Card(page, i);
    ShowCard(card, won == turned.end() ? ItemCount() : ItemCount{won->id(), won->amount()});
    // Touches on a turned card are ignored. The value is fixed at painting, so the refresh after a
    // flip is what updates it.
    OnTouch(card, "Card", [page, i, down = won == turned.end()] {
      if (down) Flip(page, i);
    });
  }
}

// Shows all prizes before the first wish, with an empty card in the middle for the big prize.
void ShowPrizes(const Page& page) {
  const auto& prizes = state.m_round.board->rewards();
  for (int i = 1; i <= kCards; ++i) {
    // The empty middle shifts the prizes after it by one: card 12 shows prizes[11], card 14 shows
    // prizes[12]. The 30 cards thus have room for 29 prizes.
    const int prize = i > kMiddle ? i - 2 : i - 1;
    const bool exists = i != kMiddle && prize < prizes.size();
    ShowCard(Card(page, i), exists ? ItemCount{prizes[prize].id(), prizes[prize].amount()} : ItemCount());
    // Removes the handler that ShowPlay may have set, so these cards can't be flipped.
    OnTouch(Card(page, i), "Card", {});
  }
}

// Narrows the card to zero width, runs the handler and widens it again. The content changes while
// the card can't be seen. The whole turn takes 0.2 seconds.
zgame::NodeAction Turn(zgame::NodeHandler atEdge) {
  using namespace zgame;
  return Sequence({ScaleTo(kTurn, 0, 1), CallFunc(std::move(atEdge)), ScaleTo(kTurn, 1, 1)});
}

// Slides a card out of the board and in again from the other side. Neighboring rows move in opposite directions. A pale copy
// crosses the board at the same time, so that the row is never empty.
void Shuffle(const Node& card, int row) {
  using namespace zgame;
  constexpr double kAway = 575, kHalf = 0.5;
  // In an odd row the card leaves to the left: it moves by -575, jumps to +575 and slides home,
  // half a second each way. The copy starts at +575 and needs one second to reach -575, so it
  // passes the card's place just when the card jumps.
  const double way = row % 2 ? -kAway : kAway;
  const Point place = card.getPosition(), behind{place.x - way, place.y};
  const Node shadow = card.clone();
  shadow.setOpacity(100);
  shadow.setPosition(behind);
  card.getParent().addChild(shadow);
  shadow.runAction(Sequence({MoveBy(2 * kHalf, {2 * way, 0}), RemoveSelf()}));
  card.runAction(Sequence({MoveBy(kHalf, {way, 0}), Place(behind), MoveTo(kHalf, place)}));
}

void HideAndShuffle(const Page& page) {
  // Must come before the animation and before the news of the wish, whose repaint would otherwise
  // deal the cards anew in mid-move.
  SetMoving(page, true);
  for (int i = 1; i <= kCards; ++i) {
    const Node card = Card(page, i);
    const auto shuffle = [row = (i - 1) / kInRow](const Node& turned) { Shuffle(turned, row); };
    card.runAction(zgame::Sequence({Turn([](const Node& turned) { ShowCard(turned, {}); }), zgame::CallFunc(shuffle)}));
  }
  // Turning takes 0.2 seconds and shuffling 1 second. The remaining 0.1 seconds let the last moves
  // finish before the flag is cleared and the refresh makes the cards touchable.
  constexpr double kAll = 2 * kTurn + 1.1;
  page.runAction(zgame::Sequence({zgame::DelayTime(kAll), zgame::CallFunc([page] {
                                    SetMoving(page, false);
                                    EventPage_Refresh(kType);
                                  })}));
}

// ---- The page

void Paint(const EventPage& page) {
  const FlipBrandList& board = *state.m_round.board;
  const BigPrize& wish = CardFlip_Wish();
  Show(page, "Wish", wish.id() != 0);
  if (wish.id()) Util_SetIconByItemID(UI_GetNode(page, "Wish"), wish.items().id(), wish.items().amount());
  for (const char* control : {"Wish", "Choose"})
    OnTouch(page, control, [] { IsOver() ? Tip("LC_EVENT_SummerParty_text10") : Event_SummerPartyRewardOpen(); });
  Say(page, "Choose", "LC_EVENT_SummerParty_text4");
  Write(page, "Owned", std::to_string(Util_GetItemCount(board.costitem().id())));
  Util_SetIconByItemID(UI_GetNode(page, "Coin"), board.costitem().id());
  std::string_view hint = "LC_EVENT_SummerParty_text2";
  // The first matching case wins: the end of the event, then a missing wish, then a free flip.
  // Otherwise the general hint remains.
  if (IsOver()) hint = "LC_EVENT_SummerParty_text10";
  else if (!HasWish()) hint = "LC_EVENT_SummerParty_text3";
  else if (board.free()) hint = "LC_EVENT_SummerParty_text1";
  Say(page, "Hint", hint);
  for (const char* control : {"Add", "Gifts"}) OnTouch(page, control, [] { Event_GotoPacks(kType, IAP_SPECIAL_EVENT_3); });
  Say(page, "Rest", "LC_EVENT_SummerParty_text6");
  OnTouch(page, "Rest", CardFlip_AskForRest);
  // Everything above is refreshed even during an animation, such as the number of coins; the cards
  // wait for the refresh that follows it.
  if (Moves(page)) return;
  // The prizes are laid open only in the first round before a wish. Later rounds start with cards
  // face down.
  const bool plays = state.m_round.prizes->bigreward().id() > 0 || state.m_round.prizes->round() > 1;
  plays ? ShowPlay(page) : ShowPrizes(page);
}

// Requests the board. A duplicate response may have left a list of another round in m_next, so this deletes it first.
void RequestBoard(int type) {
  state.m_next = {};
  Packet_Number(FLIP_BRAND_LIST_REQ, type);
}
const std::vector<EventAsk> kAsks{{FLIP_BRAND_LIST_REQ, FLIP_BRAND_LIST_ACK, RequestBoard},
                                  AskFor(FLIP_BRAND_BIG_REWARD_LIST_REQ, FLIP_BRAND_BIG_REWARD_LIST_ACK)};

// Clears the flag first, so that the repaint for the new lists can deal the cards. If the page was
// closed during the pause, nothing is requested.
void RequestNextRound(const Page& page) {
  SetMoving(page, false);
  if (page) Event_Ask(kType, kAsks, [] {});
}

// Shows the prize after its card was turned, even if the page is closed.
void ShowWon(const Page& page, const FlipBrandAck& won) {
  constexpr double kPause = 2;
  RewardShowManager_ShowItemReward({{won.getitem().id(), won.getitem().amount()}});
  // After the big prize the board stays locked until RequestNextRound, so the player can't flip in
  // a finished round. After another prize it is released before the refresh, which then repaints
  // the cards.
  SetMoving(page, won.ifbigaward());
  EventPage_Refresh(kType);
  if (won.ifbigaward()) AddSchedule([page] { RequestNextRound(page); }, kPause, 0);
}

// Called after either list arrives, in whatever order. The first call finds the other list missing
// and leaves m_round alone. The exchange also empties m_next for the following round.
void StartRoundIfComplete() {
  if (!state.m_next.board || !state.m_next.prizes) return;
  state.m_round = std::exchange(state.m_next, {});
  if (UI_HasPageLayer(kWishPage)) Event_SummerPartyRewardOpen();  // the new lists may allow other wishes
}
}  // namespace

// The set removes duplicates and sorts the rounds in ascending order.
std::set<int> CardFlip_Rounds() {
  std::set<int> rounds;
  for (const BigPrize& prize : state.m_round.prizes->bigrewards()) rounds.insert(prize.round());
  return rounds;
}
bool CardFlip_IsUnlocked(int round) { return round <= state.m_round.prizes->round(); }
// Sorts before cutting, so the four prizes with the lowest IDs remain. A round with fewer prizes
// returns just those.
std::vector<BigPrize> CardFlip_PrizesOf(int round) {
  constexpr size_t kMost = 4;
  std::vector<BigPrize> prizes;
  for (const BigPrize& prize : state.m_round.prizes->bigrewards())
    if (prize.round() == round) prizes.push_back(prize);
  std::ranges::sort(prizes, {}, &BigPrize::id);
  prizes.resize(std::min(prizes.size(), kMost));
  return prizes;
}
// Returns an empty prize, with ID 0, if nothing is chosen or the choice isn't in the current list.
// The reference leads into m_round, so copy it before the lists change.
const BigPrize& CardFlip_Wish() {
  const BigPrize& chosen = state.m_round.prizes->bigreward();
  const BigPrize* wish = chosen.id() ? Find(chosen) : nullptr;
  return wish ? *wish : BigPrize::default_instance();
}
void CardFlip_WishFor(const BigPrize& prize) {
  // The handler of the response gets no data, so the wish must be remembered here.
  state.m_requestedWish = prize;
  protocol::FlipBrandSelectRewardReq request;
  request.set_id(prize.id());
  request.set_curround(prize.round());
  request.set_type(kType);
  Request(FLIP_BRAND_SELECT_REWARD_REQ, request, state.m_wishRequest);
}

void Event_FLIP_BRAND_LIST_ACK(Held<FlipBrandList> board) {
  state.m_next.board = board;
  StartRoundIfComplete();
  // Comes after the lists were swapped, so whoever waits for this response finds the new round if
  // it is complete.
  Event_Came(kType, FLIP_BRAND_LIST_ACK);
}
void Event_FLIP_BRAND_BIG_REWARD_LIST_ACK(Held<FlipBrandBigRewardList> prizes) {
  state.m_next.prizes = prizes;
  StartRoundIfComplete();
  Event_Came(kType, FLIP_BRAND_BIG_REWARD_LIST_ACK);
}

void Event_FLIP_BRAND_ACK(Held<FlipBrandAck> won) {
  if (!Answered(state.m_flipRequest)) return;
  const int card = state.m_card;
  // The result is added to the held board right away. ShowPlay therefore shows the card as turned
  // later, even if the page was closed in the meantime.
  FlipBrandList& board = state.m_round.board.edit();
  protocol::FlippedBrandInfo& turned = *board.add_flippedrewards();
  turned.set_index(card);
  turned.set_id(won->getitem().id());
  turned.set_amount(won->getitem().amount());
  board.set_free(won->free());
  *board.mutable_costitem() = won->costitem();
  const Page page = UI_GetPageLayerByName(kPage);
  // Set before the news below, so a repaint can't uncover the card ahead of its turn.
  SetMoving(page, true);
  const ItemCount prize{won->getitem().id(), won->getitem().amount()};
  if (page) Card(page, card).runAction(Turn([prize](const Node& shown) { ShowCard(shown, prize); }));
  // Waits the 0.2 seconds of the turn, or not at all if no page is open.
  AddSchedule([page, won] { ShowWon(page, *won); }, page ? 2 * kTurn : 0, 0);
  Event_News(kType, FLIP_BRAND_ACK);
}

// The first wish of a round hides and shuffles the cards.
void Event_FLIP_BRAND_SELECT_REWARD_ACK() {
  if (!Answered(state.m_wishRequest)) return;
  BigPrize& chosen = *state.m_round.prizes.edit().mutable_bigreward();
  // Must be read before the new wish overwrites it. Replacing an existing wish doesn't shuffle the
  // cards.
  const bool isFirst = chosen.id() == 0;
  const Page page = UI_GetPageLayerByName(kPage);
  chosen = state.m_requestedWish;
  if (page && isFirst) {
    // In the first round the middle card was left empty for this prize. It is shown there before
    // all cards turn over.
    if (state.m_round.prizes->round() <= 1) ShowCard(Card(page, kMiddle), {chosen.items().id(), chosen.items().amount()});
    HideAndShuffle(page);
  }
  Event_News(kType, FLIP_BRAND_SELECT_REWARD_ACK);
}

MODULE(Events, CardFlip) {
  // Also drops requests and lists from before, so both lists must arrive again before a round can
  // start.
  state = {};
  Event_Is({kType}, {.asks = kAsks, .page = kPage, .paint = Paint});
  HANDLE(FLIP_BRAND_LIST_ACK, Event_FLIP_BRAND_LIST_ACK);
  HANDLE(FLIP_BRAND_BIG_REWARD_LIST_ACK, Event_FLIP_BRAND_BIG_REWARD_LIST_ACK);
  HANDLE(FLIP_BRAND_ACK, Event_FLIP_BRAND_ACK);
  HANDLE(FLIP_BRAND_SELECT_REWARD_ACK, Event_FLIP_BRAND_SELECT_REWARD_ACK);
}
