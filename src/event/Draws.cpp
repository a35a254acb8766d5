#include "event/Draws.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "UISystem/ItemRow.h"
#include "UISystem/RedPacket.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/CommonAck.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Schedule.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"
#include "protobuf/login.pb.h"

namespace {
int failures = 0;  // of any draw
int session = 0;   // what one player has won isn't shown to the next

bool CountRefusal(const protocol::CommonAckInfo& answer) {
  failures += answer.code() != 0;
  return false;
}
}  // namespace

void AskDraw(int eventType, bool ten) {
  protocol::TurntableNewReq request;
  request.set_eventtype(eventType);
  request.set_isten(ten);
  Packet_Full(TURNTABLE_NEW_REQ, request);
}

bool ShowTickets(const Node& panel, const protocol::ProItemInfo& price, int draws) {
  constexpr Color kEnough{0xFE, 0xF9, 0x9E}, kShort{0xFF, 0x43, 0x43};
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
  constexpr size_t kAtOnce = 10;
  const auto next = items.begin() + std::min(items.size(), kAtOnce);
  const bool last = next == items.end();
  Util_ShowRedBagOpen(
      {.picture = "", .items = std::vector(items.begin(), next), .background = false, .end = last ? end : Action()});
  if (last) return;
  const auto showRest = [rest = ItemList(std::vector(next, items.end())), end, began = session] {
    if (began == session) ShowWon(rest, end);
  };
  AddSchedule(showRest, 3, 0);
}

void Draws_Lost() { ++failures; }
bool DrawGate::IsFree() const { return m_awaited <= 0 || m_failures != failures || GetCurrServerTime() > m_until; }

bool DrawGate::Allow(int shows, double seconds) {
  if (!IsFree()) return false;
  m_awaited = shows;
  m_failures = failures;
  m_until = GetCurrServerTime() + static_cast<int64_t>(seconds * 1000);
  return true;
}

MODULE(Events, EventDraws) {
  ++session;
  for (int draw : {TURNTABLE_REQ, TURNTABLE_NEW_REQ}) Ack_On(draw, CountRefusal);
}
