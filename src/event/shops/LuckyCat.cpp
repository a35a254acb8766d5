/*
 * Runs a draw for diamonds and turns five reels to the amount won. Draw sends the request,
 * Event_DoLuckyCatAck stores the amount in m_won and starts the reels, and Event_LuckyCatAnimStop
 * shows the reward when the slowest reel has stopped or the page is closed. While m_won isn't
 * zero, Draw refuses another draw and Paint leaves the rest of the page alone after updating the
 * diamonds. The list of winners is requested when the page opens and then repeatedly.
 */
#include "event/shops/LuckyCat.h"

#include <deque>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "UISystem/MainMenuBarRes.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/RewardShow.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Schedule.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "host/Actions.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw3.pb.h"
#include "store/DiamondShop.h"

namespace {
constexpr char kPage[] = "UI/Event_Sweepstakes";
constexpr int kReels = 5, kDigits = 10;

struct State {
  Held<protocol::LuckyCatInfo> m_cat;
  std::deque<protocol::ProLuckyUser> m_winners;  // the latest first
  int m_won = 0;                                 // won diamonds that the reels haven't shown yet
  int64_t m_before = 0;                          // the player's diamonds before the draw
  Wanted m_drawRequest;
} state;

// ---- The reels. Each strip has the digits 0 to 9 and another 0, so that it can turn without a visible end.

void LayOutReels(const Page& page) {
  for (int reel = 1; reel <= kReels; ++reel) {
    const Node strip = UI_GetNode(UI_GetNode(page, "Reel" + std::to_string(reel)), "Strip");
    const Text first = UI_GetText(strip, "Value");
    // Starting from the number of children keeps a strip that is already complete unchanged. A
    // strip with only its first digit gets 1 to 9 and then 10 % 10, the closing 0, each one height
    // below the one before.
    for (int digit = strip.getChildrenCount(); digit <= kDigits; ++digit) {
      const Text next = first.clone();
      next.setString(std::to_string(digit % kDigits));
      next.setPositionY(first.getPositionY() - digit * strip.getContentSize().height);
      strip.addChild(next);
    }
  }
}

void Turn(const Node& strip, int rounds, int digit, zgame::NodeHandler ended) {
  using namespace zgame;
  const double height = strip.getContentSize().height;
  const NodeAction toStart = Place(strip.getLayoutPosition());
  // After ten heights the closing 0 is in view. It looks like the first 0, so the jump back to the
  // start can't be seen.
  const NodeAction round = Sequence({MoveBy(0.8, {0, kDigits * height}), toStart});
  // The last round slows down and then goes on to the digit. For a 7 it lasts 1.2 + 7 x 0.08 =
  // 1.76 seconds.
  const NodeAction last = Sequence({MoveBy(1.2, {0, kDigits * height}), toStart, MoveBy(digit * 0.08, {0, digit * height})});
  // The previous turn has left the strip at its digit, so it must return to the 0 before moving by
  // whole rounds.
  strip.setPosition(strip.getLayoutPosition());
  strip.runAction(Sequence({Repeat(round, rounds), EaseQuinticOut(last), CallFunc(std::move(ended))}));
}

// Turns the reels to the won amount. The last digit stops first.
void TurnReels(const Page& page) {
  UI_GetButton(page, "Draw").setEnabled(false);
  int rest = state.m_won;
  // Takes the digits from the right: 1234 puts 4 on reel 5 and 0 on reel 1. Each reel to the left
  // turns one round of 0.8 seconds more, and a digit adds at most 0.72 seconds, so reel 1 stops
  // last whatever the digits are. That is why only its end finishes the draw.
  for (int reel = kReels; reel >= 1; --reel, rest /= kDigits)
    Turn(UI_GetNode(UI_GetNode(page, "Reel" + std::to_string(reel)), "Strip"), kReels - reel, rest % kDigits,
         reel == 1 ? zgame::NodeHandler(Event_LuckyCatAnimStop) : nullptr);
}

// ---- The page

void ShowWinners(const Page& page) {
  const ListView list = UI_GetListView(page, "Winners");
  list.removeAllItems();
  for (const protocol::ProLuckyUser& winner : state.m_winners) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Winner"));
    Write(row, "Name", FullName(winner.name(), winner.abbr()));
    Say(row, "Text", "LC_CHAT_Send_envelope");
    Write(row, "Diamonds", Short(winner.diamond()));
  }
}

// Sends the index of the newest known winner, or 0 if there is none yet.
void RequestWinners() { Packet_Number(LUCKYCAT_USER_REQ, state.m_winners.empty() ? 0 : state.m_winners.front().index()); }

void Draw() {
  if (state.m_won) return;
  // Must be read before the request, because Event_LuckyCatDiamondRefresh compares the later
  // balance with it.
  state.m_before = CommUIFunc_GetResNumByResType(RES_DIAMOND);
  Request(DO_LUCKYCAT_REQ, state.m_drawRequest);
}

void Paint(const EventPage& page) {
  constexpr int kTicket = 718;
  const protocol::LuckyCatInfo& cat = *state.m_cat;
  if (page.cause == kPageOpened) {
    LayOutReels(page);
    // With an empty list, the request below starts again from index 0.
    state.m_winners.clear();
    RequestWinners();
    page.runAction(zgame::Every(5, RequestWinners));
    UI_SetCloseListener(page, Event_LuckyCatAnimStop);
  }
  Event_LuckyCatDiamondRefresh();
  if (state.m_won) return;  // refreshed when the reels have stopped
  Say(page, "Label1", "LC_EVENT_EVENT_Treasures_1");
  Say(page, "Label2", "LC_EVENT_EVENT_Treasures_3");
  Say(page, "Draw", "LC_EVENT_EVENT_Treasures_2");
  Write(page, "Price", std::to_string(cat.cost()));
  UI_GetButton(page, "Draw").setEnabled(cat.step() < cat.maxstep());
  OnTouch(page, "Draw", Draw);
  OnTouch(page, "Shop", MaiMenuBar_ClickDiamondShop);
  const int64_t tickets = Util_GetItemCount(cat.item().id() ? cat.item().id() : kTicket);
  Write(page, "Tickets", std::to_string(cat.item().amount()) + "/" + std::to_string(tickets));
  Write(page, "Draws", std::to_string(cat.step()) + "/" + std::to_string(cat.maxstep()));
  ShowWinners(page);
}
}  // namespace

void Event_LuckyCatRefresh() { EventPage_Refresh(SOLO_EVENT_LUCKYCAT); }

// The won diamonds may arrive before or after the response to the draw.
void Event_LuckyCatDiamondRefresh() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const int64_t owned = CommUIFunc_GetResNumByResType(RES_DIAMOND);
  // With 1000 diamonds before, a cost of 100 and 300 won, the final balance is 1200. Then 900 is
  // shown until the reels stop, while a balance of 900 without the prize is shown as it is. The
  // first test is needed when the prize is at most the cost: the old balance would then pass the
  // second test too.
  const bool isIncluded = owned != state.m_before && owned >= state.m_before - state.m_cat->cost() + state.m_won;
  Write(page, "Diamonds", Short(isIncluded ? owned - state.m_won : owned));
}

void Event_LuckyCatAnimStop() {
  if (!state.m_won) return;
  // Sets m_won to 0 before the reward is shown, so closing the page after the reels have stopped
  // can't show it twice.
  RewardShowManager_ShowResReward({{RES_DIAMOND, std::exchange(state.m_won, 0)}});
  AddSchedule([] { Event_LuckyCatRefresh(); }, 2, 0);
}

void Event_LuckyCatInfoNtf(Held<protocol::LuckyCatInfo> cat) {
  state.m_cat = cat;
  Event_Came(SOLO_EVENT_LUCKYCAT, LUCKYCAT_INFO_NTF);
}

void Event_DoLuckyCatAck(const protocol::LuckyCatRewardInfo& won) {
  if (!Answered(state.m_drawRequest)) return;
  state.m_won = won.value();
  const Page page = UI_GetPageLayerByName(kPage);
  // Without the page there are no reels to wait for, so the reward is shown at once.
  if (!page) return Event_LuckyCatAnimStop();
  Event_LuckyCatDiamondRefresh();
  if (state.m_won) TurnReels(page);
}

// Expects the winners with rising indexes, because each is compared with the newest one taken so
// far: after 9, an 8 would be left out.
void Event_LuckyCatUserAck(const protocol::LuckyCatUser& winners) {
  constexpr size_t kShown = 4;
  // The response to an older request may contain the same winners again.
  for (const protocol::ProLuckyUser& winner : winners.users())
    if (state.m_winners.empty() || winner.index() > state.m_winners.front().index()) state.m_winners.push_front(winner);
  // New winners go to the front, so this drops the oldest.
  if (state.m_winners.size() > kShown) state.m_winners.resize(kShown);
  Event_LuckyCatRefresh();
}

MODULE(Events, LuckyCat) {
  state = {};
  Event_Is({SOLO_EVENT_LUCKYCAT},
           {.asks = {AskFor(LUCKYCAT_INFO_REQ, LUCKYCAT_INFO_NTF), AskDetail}, .page = kPage, .paint = Paint});
  HANDLE(LUCKYCAT_INFO_NTF, Event_LuckyCatInfoNtf);
  HANDLE(DO_LUCKYCAT_ACK, Event_DoLuckyCatAck);
  HANDLE(LUCKYCAT_USER_ACK, Event_LuckyCatUserAck);
}
