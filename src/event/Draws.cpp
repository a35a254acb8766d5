/*
 * Sends draws for events, applies the responses and shows the prizes. One pending request is
 * shared by all events and blocks further draws until Event_TurntableAck answers it; that function
 * updates the wheel, tells the pages and hands the prizes to the drawn function of the event's
 * kind. Pop-ups opened through ShowWon are counted down as they close, and Draw_IsOver combines
 * this count with the pending request.
 */
#include "event/Draws.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RedPacket.h"
#include "UISystem/RewardShow.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Schedule.h"
#include "core/Waiting.h"
#include "event/EventPage.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/draw3.pb.h"

namespace {
constexpr size_t kAtOnce = 10;  // prizes per pop-up

struct State {
  Wanted m_drawRequest;
  int m_popUpsLeft = 0;       // pop-ups of prizes that haven't closed
  int64_t m_popUpsEndBy = 0;  // server time in ms when the prizes count as shown, even if pop-ups are left
} state;
// Stays outside State, because the reset would set it back to 0 and an old schedule could take the
// new session for its own.
int session = 0;  // changes at each logout: then the remaining prizes don't pop up

void ShowFrom(const ItemList& items, size_t first, const Action& end) {
  constexpr double kPause = 3;
  // 23 prizes open as 0 to 9, 10 to 19 and 20 to 22. An empty list still makes one call, so that
  // end is passed on.
  const size_t next = std::min(items.size(), first + kAtOnce);
  const bool isLast = next == items.size();
  Util_ShowRedBagOpen({.picture = "",
                       .items = std::vector(items.begin() + first, items.begin() + next),
                       .background = false,
                       .end = isLast ? end : Action()});
  // Keeps copies of the list, the end and the session, since it runs after this call has returned.
  const auto showRest = [=, began = session] {
    if (began == session) ShowFrom(items, next, end);
  };
  if (!isLast) AddSchedule(showRest, kPause, 0);
}

bool CanDrawOrTip() {
  if (state.m_drawRequest.IsAsked()) Tip("LC_COMMON_Waiting");
  return !state.m_drawRequest.IsAsked();
}
}  // namespace

void AskDraw(int eventType, bool ten, bool covers) {
  if (!CanDrawOrTip()) return;
  protocol::TurntableNewReq request;
  request.set_eventtype(eventType);
  request.set_isten(ten);
  Request(TURNTABLE_NEW_REQ, request, state.m_drawRequest, covers);
}
void AskSingleDraw(int eventType) {
  if (CanDrawOrTip()) Request(TURNTABLE_REQ, eventType, state.m_drawRequest);
}

bool Draw_IsAwaited() { return state.m_drawRequest.IsAsked(); }
// Draw_WasShown counts down without a lower limit, so the number may be negative.
bool Draw_IsOver() { return !Draw_IsAwaited() && (state.m_popUpsLeft <= 0 || GetCurrServerTime() > state.m_popUpsEndBy); }
void Draw_WasShown() { --state.m_popUpsLeft; }

bool ShowTickets(const Node& panel, const protocol::ProItemInfo& price, int draws) {
  constexpr Color kEnough{0xFE, 0xF9, 0x9E}, kShort{0xFF, 0x43, 0x43};
  // Widens before multiplying, so that a high price times many draws doesn't overflow int.
  const int64_t owned = Util_GetItemCount(price.id()), needed = int64_t{price.amount()} * draws;
  if (const ImageView ticket = UI_Find<ImageView>(panel, "Ticket")) {
    ticket.loadTexture(GetGameData(DataFileItem, price.id()).GetChar("STR_PIC"));
    UI_ShowItemInfoOnTouch(ticket, price.id());
  }
  const Text count = UI_Find<Text>(panel, "Owned");
  count.setString(Whole(owned));
  count.setColor(owned >= needed ? kEnough : kShort);
  UI_Find<Text>(panel, "Price").setString(std::to_string(needed));
  return owned >= needed;
}

void ShowWon(const ItemList& items, Action end) {
  constexpr int64_t kLongest = 10'000;
  // Rounds up: 23 prizes give (23 + 9) / 10 = 3 pop-ups.
  state.m_popUpsLeft = static_cast<int>((items.size() + kAtOnce - 1) / kAtOnce);
  state.m_popUpsEndBy = GetCurrServerTime() + kLongest;
  ShowFrom(items, 0, end);
}

// A single draw returns one item, ten draws return a list.
void Event_ShowDrawn(const protocol::TurntableAck& won) {
  Util_ShowRedBagOpen(
      {.items = won.awarditems().empty() ? ItemList{{won.get().id(), won.get().amount()}} : won.awarditems()});
}

void Event_TurntableAck(const protocol::TurntableAck& won) {
  if (Held<protocol::TurntableList>& wheel = Event_EditData(won.eventtype()).wheel; wheel) {
    if (won.has_item()) *wheel.edit().mutable_item() = won.item();
    wheel.edit().set_curpoint(won.curpoint());
  }
  Event_News(won.eventtype(), TURNTABLE_ACK);
  // A response that isn't awaited still updates the wheel above, but its prizes aren't passed on.
  if (Answered(state.m_drawRequest)) Event_KindOf(won.eventtype()).drawn(won);
}

MODULE(Events, EventDraws) {
  state = {};
  ++session;
  RewardShow_Follow("Draws", Draw_WasShown);
  HANDLE(TURNTABLE_ACK, Event_TurntableAck);
}
