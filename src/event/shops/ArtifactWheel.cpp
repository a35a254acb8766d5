/*
 * Moves a light over the prizes of a wheel until it stops at the one that the server drew. The
 * draw response is kept in state.m_won, then Event_HalidomTurntableStart plans a random path and
 * hands it to Wheel_Spin. When the light has arrived, ShowPrize presents the reward and refreshes
 * the page, directly or behind a curtain. Paint records the open prizes in state.m_open, and the
 * path is built from that list, so the page must have been painted before a draw.
 */
#include "event/shops/ArtifactWheel.h"

#include <algorithm>

#include "Enum/EventType.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RewardShow.h"
#include "core/Module.h"
#include "event/Draws.h"
#include "event/EventPage.h"
#include "event/Wheel.h"
#include "host/Actions.h"
#include "host/Clock.h"
#include "protobuf/draw3.pb.h"

namespace {
constexpr char kPage[] = "UI/Ui_Halidom_Turntable";
constexpr int kType = SOLO_EVENT_TURN_TABLE_NEW_PLAY, kPrizes = 20, kLastRound = 7, kCurtainPrize = 10;

struct State {
  Held<protocol::TurntableAck> m_won;
  std::vector<int> m_open;  // the positions of prizes that aren't won yet, as the page shows them
  int m_place = 1;          // the position of the light, from 1
} state;

// A node with color "1" is already won. The positions count from 1, like the names of the prize
// nodes.
std::vector<int> OpenPlaces(const protocol::TurntableList& wheel) {
  std::vector<int> places;
  for (int i = 0; i < wheel.nodes_size(); ++i)
    if (wheel.nodes(i).color() != "1") places.push_back(i + 1);
  return places;
}

// Returns the path of the light. It visits the remaining prizes in random order and stops at the won prize.
std::vector<int> WayTo(int prize) {
  const int left = static_cast<int>(state.m_open.size());
  // The number of stops, with the final one. With 5 prizes left, the light at 3 and the prize at
  // 8, this is 10 + 8 - 3 = 15. The absolute value covers a difference below zero, and a single
  // remaining prize needs no detour.
  const int steps = left == 1 ? 1 : std::max(1, std::abs(2 * left + prize - state.m_place));
  std::vector<int> way, pool = state.m_open;
  while (static_cast<int>(way.size()) + 1 < steps) {
    // After a full tour of the open prizes, the light touches the won prize and a new tour begins.
    // The push also makes the loop end when m_open is empty, because the path still grows.
    if (pool.empty()) {
      way.push_back(prize);
      pool = state.m_open;
      continue;
    }
    const auto next = pool.begin() + zgame::Random(0, static_cast<int>(pool.size()) - 1);
    way.push_back(*next);
    pool.erase(next);
  }
  way.push_back(prize);
  return way;
}

void ShowPrizes(const EventPage& page) {
  const protocol::TurntableList& wheel = *page.data().wheel;
  // Must run before Paint decides about the draw button, which reads m_open.
  state.m_open = OpenPlaces(wheel);
  for (int place = 1; place <= std::min(wheel.nodes_size(), kPrizes); ++place) {
    const protocol::TurntableNode& node = wheel.nodes(place - 1);
    const Node prize = UI_GetNode(page, "Prize" + std::to_string(place));
    UI_ShowItem(prize, {node.item().id(), node.item().amount()}, {.icon = "Item"});
    UI_ShowItemInfoOnTouch(UI_GetNode(prize, "Item"), node.item().id());
    Show(prize, "Won", node.color() == "1");
  }
}

void Paint(const EventPage& page) {
  const protocol::TurntableList& wheel = *page.data().wheel;
  if (page.cause == kPageOpened) {
    // The server's position counts just when the page opens. Later, Event_HalidomTurntableStart
    // moves m_place.
    state.m_place = std::clamp(wheel.index(), 1, kPrizes);
    Wheel_Rest(page, state.m_place);
    UI_LastingEffect(UI_GetNode(page, "Lights"), "Fx_Paomadeng.bin");
  }
  const bool enough = ShowTickets(page, wheel.item());
  OnTouch(page, "More", [open = Page(page)] { Wheel_GetMore(open, SOLO_EVENT_HALIDOM_CHEST); });
  Say(page, "Draw", "LC_EVENT_EVENT_Treasures_2");
  OnTouch(page, "Draw", [] { AskDraw(kType); });
  // While a draw is shown, the prizes stay as they were, so that the new "Won" mark doesn't reveal
  // the result before the light stops. The refresh in ShowPrize catches up.
  if (Wheel_IsDrawn() && page.cause != kPageOpened) return;
  Say(page, "Round", "LC_EVENT_Ancient_Tree_Other1", {wheel.round()});
  ShowPrizes(page);
  // In round 7 no further round follows, so an empty wheel disables the button. In earlier rounds
  // it doesn't.
  UI_GetButton(page, "Draw").setEnabled(enough && !(wheel.round() == kLastRound && state.m_open.empty()));
}

void ShowPrize(const protocol::TurntableAck& won) {
  RewardShowManager_ShowItemReward(won.awarditems());
  // The curtain refreshes the page itself, halfway through its move. Other positions refresh at
  // once.
  state.m_place == kCurtainPrize ? Event_HalidomTurntable_ChangeBG() : Event_HalidomTurntableRefresh();
}
}  // namespace

void Event_HalidomTurntableRefresh() { EventPage_Refresh(kType); }

void Event_HalidomTurntableStart() {
  if (!state.m_won) return;
  const std::vector<int> way = WayTo(std::clamp(state.m_won->index(), 1, kPrizes));
  // Set before the light moves, so Event_HalidomTurntableParEnd can put it on the final prize at
  // any moment.
  state.m_place = way.back();
  // A path of fewer than 10 stops gets the larger time value. The callback holds its own m_won, so
  // a later draw can't change the prize it shows.
  Wheel_Spin(UI_GetPageLayerByName(kPage), way, way.size() < 10 ? 0.25 : 0.11, [won = state.m_won] { ShowPrize(*won); });
}
void Event_HalidomTurntableParEnd() { Wheel_Rest(UI_GetPageLayerByName(kPage), state.m_place); }

void Event_HalidomTurntable_ChangeBG() {
  using namespace zgame;
  // The curtain moves in, waits and moves out, for 0.8 seconds in all. It covers the page from
  // about 0.27 to 0.53 seconds, and the parallel sequence below refreshes at 0.4, in the middle of
  // that time.
  constexpr double kThird = 0.8 / 3;
  const Node curtain = UI_Find(UI_GetPageLayerByName(kPage), "Curtain");
  if (!curtain) return;
  curtain.setVisible(true);
  curtain.setPosition({-640, 568});
  curtain.runAction(Sequence({MoveTo(kThird, {320, 568}), DelayTime(kThird), MoveTo(kThird, {1280, 568}), Hide()}));
  curtain.runAction(Sequence({DelayTime(0.4), CallFunc([] { Event_HalidomTurntableRefresh(); })}));
}

MODULE(Events, ArtifactWheel) {
  // Drops the draw and the open positions from before, so Event_HalidomTurntableStart does nothing
  // until a new response arrives.
  state = {};
  Event_Is({kType}, {.asks = {AskWheel}, .page = kPage, .paint = Paint, .drawn = [](const protocol::TurntableAck& won) {
                       state.m_won = Held(won);
                       Event_HalidomTurntableStart();
                     }});
}
