#include "event/Donation.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "UISystem/RewardShow.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "event/AwardSteps.h"
#include "event/Event.h"
#include "protobuf/event3.pb.h"

namespace {
struct State {
  int m_claimedType = 0;  // the event of the last claim; the response may lack the event type
  Wanted m_claimRequest;
} state;
}  // namespace

const EventAsk AskDonation = AskFor(DONATE_EVENT_INFO_REQ, DONATE_EVENT_INFO_ACK, [](int type) {
  protocol::DonateInfoReq request;
  request.set_eventtype(type);
  return request;
});

void Donation_Claim(int type, int level) {
  state.m_claimedType = type;
  protocol::EventDonateReward request;
  request.set_rewardid(level);
  // For this event, the server expects only the level.
  if (type != SOLO_EVENT_CHRISTMAS_SEVEN_DAY) request.set_eventtype(type);
  Request(DONATE_EVENT_REWARD_REQ, request, state.m_claimRequest);
}

bool Donation_CanClaim(int type) {
  return Event_HasEventByType(type) && !Donation_Steps(*Event_Data(type).donation).Claimable().empty();
}

// The server also sends this message when another player donates; then it is ignored. The message about the player's own
// donation updates both the player's points and the common points.
void Event_DONATE_EVENT_ACK(const protocol::EventDonateInfo& news) {
  Held<protocol::EventDonateInfo>& donation = Event_EditData(news.eventtype()).donation;
  if (!donation || news.userid() != Util_GetAccountID()) return;
  donation.edit().set_minepoint(news.minepoint());
  donation.edit().set_totalpoint(news.totalpoint());
  Event_News(news.eventtype(), DONATE_EVENT_ACK);
}

void Event_DONATE_EVENT_REWARD_ACK(const protocol::EventDonateReward& claimed) {
  const bool wanted = Answered(state.m_claimRequest);
  const int type = claimed.eventtype() ? claimed.eventtype() : state.m_claimedType;
  Held<protocol::EventDonateInfo>& donation = Event_EditData(type).donation;
  if (!donation) return;
  auto& steps = *donation.edit().mutable_list();
  const auto step = std::ranges::find(steps, claimed.rewardid(), &protocol::AMChest::level);
  if (step == steps.end()) return;
  step->set_status(AWARD_RECEIVED);
  const ItemList won = step->items();
  Event_News(type, DONATE_EVENT_REWARD_ACK);
  if (wanted) RewardShowManager_ShowItemReward(won);
}

MODULE(Events, Donation) {
  state = {};
  HANDLE(DONATE_EVENT_ACK, Event_DONATE_EVENT_ACK);
  HANDLE(DONATE_EVENT_REWARD_ACK, Event_DONATE_EVENT_REWARD_ACK);
}
