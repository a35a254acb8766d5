/*
 * Runs a wheel of twenty places on which each draw costs a ticket and wins a place that hasn't
 * been won yet. Describe and Draw share one Round record, kept with the data of the current round
 * of events, and Prize derives every reward from the wheel's round and the place alone, so no
 * prizes are stored. Draw updates the record first and then sends the wheel through Describe, so
 * the player already sees the state after the draw.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "host/Clock.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/draw2.pb.h"

// The wheel of artifacts has seven rounds. In each one, the player can win every prize once.
namespace practice {
namespace {
constexpr int kType = SOLO_EVENT_TURN_TABLE_NEW_PLAY, kPrizes = 20, kRounds = 7;

struct Round {
  int number = 1;
  std::set<int> won;
};
void Keep(Saved& saved, Round& round) { KEEP_ALL(saved, round, number, won); }

// Returns a prize of the wheel. Every fifth one is fragments of a treasure.
ItemCount Prize(int round, int place) {
  // Place 10 in round 3 gives 30 pieces of item 5303, since 10 / 5 is added to the first ID and
  // the amount is 3 * 10. Place 7 isn't a multiple of five and gives 21 of an event item.
  constexpr int kFirstFragment = 5301;
  return {place % 5 ? EventItem(place) : kFirstFragment + place / 5, int64_t{round} * place};
}

void Describe(const Role& role, protocol::TurntableList& wheel) {
  const Round& round = ThisRound(role).Of<Round>("artifacts");
  wheel.set_round(round.number);
  wheel.clear_nodes();
  for (int place = 1; place <= kPrizes; ++place) {
    protocol::TurntableNode& node = *wheel.add_nodes();
    node.set_index(place);
    node.set_color(round.won.contains(place) ? "1" : "");
    node.mutable_item()->set_id(Prize(round.number, place).id);
    node.mutable_item()->set_amount(static_cast<int>(Prize(round.number, place).count));
  }
}

bool Draw(Session& session, int, protocol::TurntableAck& won) {
  Round& round = ThisRound(*session.role).Of<Round>("artifacts");
  if (!RunsNow(session, kType)) {
    session.Refuse(TURNTABLE_NEW_REQ, "This event isn't open now.");
    return false;
  }
  // In the last round the full set is kept, so this stays false and further draws are refused.
  const bool isLeft = static_cast<int>(round.won.size()) < kPrizes;
  if (!isLeft || session.role->ItemAmount(kLuckyTicket) < 1) {
    session.Refuse(TURNTABLE_NEW_REQ, isLeft ? "You need a ticket." : "You have won everything.");
    return false;
  }
  // The clock picks a place from 1 to 20, and the loop moves on to the next free one, from 20 back
  // to 1. It ends because `isLeft` has shown that a place is free.
  int place = 1 + static_cast<int>(zgame::DeviceTime() % kPrizes);
  while (round.won.contains(place)) place = place % kPrizes + 1;
  const ItemCount prize = Prize(round.number, place);
  round.won.insert(place);
  // The prize is worked out before this line, because the twentieth win replaces the record with
  // the next round and an empty set.
  if (static_cast<int>(round.won.size()) == kPrizes && round.number < kRounds) round = {round.number + 1, {}};
  GiveItems(session, {{kLuckyTicket, -1}, prize});
  protocol::TurntableList wheel;
  wheel.set_eventtype(kType);
  wheel.mutable_item()->set_id(kLuckyTicket);
  wheel.mutable_item()->set_amount(1);
  Describe(*session.role, wheel);
  session.Send(TURNTABLE_LIST_ACK, wheel);
  won.set_index(place);
  *won.mutable_item() = wheel.item();
  AddItems(*won.mutable_awarditems(), {prize});
  return true;
}
}  // namespace

ANSWERS(Artifacts) {
  EventOf(kType).runsFromStart = true;
  EventOf(kType).takes = {kLuckyTicket};
  EventOf(kType).wheel = &Describe;
  EventOf(kType).draw = &Draw;
}

}  // namespace practice
