#include "practice/StoreMove.h"

#include "Enum/Cmd.h"
#include "Enum/Edition.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/server3.pb.h"

namespace practice {
namespace {
const ItemList& Reward() {
  static const ItemList reward{{EventItem(0), 10}, {EventItem(1), 5}};
  return reward;
}

void SendMoveEvent(Session& session) {
  protocol::AWSTransferEventInfo info;
  info.set_endtime(DayOf(session.practice.world.eventsSince) + 30 * kDay);
  AddItems(*info.mutable_itemlist(), Reward());
  session.Send(AWS_TRANSFER_EVENT_ACK, info);
}

void ClaimReward(Session& session) {
  protocol::AWSQuit& move = *session.role->user.mutable_aws();
  if (move.status() != AWS_CAN_AWARD) return session.Refuse(AWS_TRANSFER_AWARD_REQ, "Nothing waits for you there.");
  move.set_status(AWS_AWARDED);
  GiveItems(session, Reward());
  session.Send(AWS_TRANSFER_AWARD_ACK);
}
}  // namespace

// Without a status, the game can't open the page for the move. With AWS_HAVE_AWARD, it would open the page at each start. So
// the first status is AWS_AWARDED, and an event opens the page.
void TellOfStoreMove(Role& role) {
  protocol::AWSQuit& move = *role.user.mutable_aws();
  if (!move.status()) move.set_status(AWS_AWARDED);
  move.clear_items();
  AddItems(*move.mutable_items(), Reward());
}
void MoveToOtherStore(Role& role) { role.user.mutable_aws()->set_status(AWS_CAN_AWARD); }

ANSWERS(StoreMove) {
  answers.Add(AWS_TRANSFER_EVENT_REQ, &SendMoveEvent);
  answers.Add(AWS_TRANSFER_AWARD_REQ, &ClaimReward);
}

}  // namespace practice
