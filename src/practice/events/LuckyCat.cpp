/*
 * Handles a draw that takes a ticket and pays out a fifth more diamonds than its price. The number
 * of draws in this round sets the price and the limit, and both SendCat and PayCat derive the
 * price from it.
 */
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/common.pb.h"
#include "protobuf/draw2.pb.h"

// The lucky cat returns more diamonds than it was paid, but only a few times per round.
namespace practice {
namespace {
constexpr int kMostDraws = 5;
int& Draws(Session& session) { return ThisRound(*session.role).Of<int>("catDraws"); }

void SendCat(Session& session) {
  protocol::LuckyCatInfo cat;
  cat.set_step(Draws(session));
  cat.set_maxstep(kMostDraws);
  cat.set_cost(10 * (cat.step() + 1));
  cat.mutable_item()->set_id(kLuckyTicket);
  cat.mutable_item()->set_amount(1);
  session.Send(LUCKYCAT_INFO_NTF, cat);
}
void PayCat(Session& session) {
  // The prices are 10, 20, 30, 40 and 50, and the wins 12, 24, 36, 48 and 60. Multiplying before
  // dividing keeps them exact in integers.
  const int cost = 10 * (Draws(session) + 1), won = cost * 12 / 10;
  // Both tests precede the payment, so a refused draw keeps its ticket.
  if (Draws(session) >= kMostDraws || session.role->Amount(RES_DIAMOND) < cost)
    return session.Refuse(DO_LUCKYCAT_REQ, "The cat sleeps.");
  if (!PayItems(session, DO_LUCKYCAT_REQ, {{kLuckyTicket, 1}})) return;
  ++Draws(session);
  session.Did({Deed::Draw, 1, SOLO_EVENT_LUCKYCAT});
  // Only the difference is booked, 2 diamonds for the first draw, which is why the balance was
  // compared with the full price above. The client is told the whole win.
  GiveResource(session, RES_DIAMOND, won - cost);
  SendCat(session);
  protocol::LuckyCatRewardInfo reward;
  reward.set_value(won);
  session.Send(DO_LUCKYCAT_ACK, reward);
}
void SendWinners(Session& session, const protocol::SingleInt64& newest) {
  protocol::LuckyCatUser winners;
  // Only a request with id zero gets the winner; others get an empty list.
  if (!newest.id()) {
    protocol::ProLuckyUser& winner = *winners.add_users();
    winner.set_name("Kora");
    winner.set_abbr("OAK");
    winner.set_diamond(120);
    winner.set_index(1);
  }
  session.Send(LUCKYCAT_USER_ACK, winners);
}
}  // namespace

ANSWERS(LuckyCat) {
  EventOf(SOLO_EVENT_LUCKYCAT).ways = {{Deed::Draw, 300}};
  EventOf(SOLO_EVENT_LUCKYCAT).takes = {kLuckyTicket};
  answers.Add(LUCKYCAT_INFO_REQ, &SendCat);
  answers.Add(DO_LUCKYCAT_REQ, &PayCat);
  answers.Add(LUCKYCAT_USER_REQ, &SendWinners);
  OnlyDuring(SOLO_EVENT_LUCKYCAT, answers, {DO_LUCKYCAT_REQ});
}

}  // namespace practice
