/*
 * Handles the alliance feast, whose data and claims use an event type of their own while its
 * display is a tab on the Thanksgiving page. AskFeast requests the record, the first handler
 * stores it, and the painter turns it into steps with rewards. A tap on a step sends a claim, and
 * the answer marks that step in the stored record. News of the feast then refreshes the
 * Thanksgiving page.
 */
#include "event/festival/ThanksGivenFeast.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "UISystem/MessageBox.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/AwardSteps.h"
#include "gamestate/Ways.h"
#include "outside/Union.h"
#include "protobuf/event3.pb.h"

namespace {
constexpr int kFeast = SOLO_EVENT_ALLIANCE_FEAST;
Wanted claimRequest;

// The level of a step serves as the ID of its reward. The answer is matched with the steps by the
// same number.
void getDonateReward(int level) {
  protocol::EventDonateReward request;
  request.set_rewardid(level);
  request.set_eventtype(kFeast);
  Request(AF_EVENT_REWARD_REQ, request, claimRequest);
}
}  // namespace

// The function ignores its argument, which can be the type of the page. The server must be asked
// for kFeast, and the answer is stored under that type.
const EventAsk AskFeast{AF_EVENT_INFO_REQ,
                        AF_EVENT_INFO_ACK,
                        [](int) {
                          protocol::DonateInfoReq request;
                          request.set_eventtype(kFeast);
                          Packet_Full(AF_EVENT_INFO_REQ, request);
                        },
                        {},
                        kFeast};

// OK in the dialog leads to the search for an alliance. The tab stays closed in any case, so the
// player has to choose it again after joining.
bool ThanksGiven_MayFeast() {
  if (Union_GetIDAbbrName().id > 0) return true;
  MessageBox_Ask(GetGameTextChar("LC_EVENT_Thanksgiving_noalliancenotice"), "LC_ALERT_CommonNoticeTitle", "LC_COMMON_Ok",
                 FindAlliance);
  return false;
}

void ThanksGiven_PaintFeast(const EventPage& page) {
  // The record is read without a check, so it must be here before the tab is painted. The tab
  // lists AskFeast for this reason.
  AwardSteps_Show(UI_GetNode(page, "Rewards"), Donation_Steps(*Event_Data(kFeast).donation),
                  {.title = "LC_COMMON_Bonus",
                   .own = "LC_EVENT_chirsmas_14",
                   .common = "LC_EVENT_EVENT_title_point_alliance",
                   .picture = "ThanksGiving_headBG.png",
                   .lead = 1000,
                   .leadIsFull = true},
                  getDonateReward);
}

void Event_ThanksGivenDay_DonateAck(Held<protocol::EventDonateInfo> feast) {
  Event_Keep(kFeast, AF_EVENT_INFO_ACK, &EventData::donation, feast);
}

// The player receives the reward by mail.
void Event_ThanksGivenDay_DonateRewardAck(const protocol::EventDonateReward& claimed) {
  // Done first, so that the request counts as answered even if no record is stored.
  Answered(claimRequest);
  // The reference leads to the stored record, so the change below lasts. Without a record there is
  // no step to mark.
  if (Held<protocol::EventDonateInfo>& feast = Event_EditData(kFeast).donation; feast)
    for (protocol::AMChest& step : *feast.edit().mutable_list())
      if (step.level() == claimed.rewardid()) step.set_status(AWARD_RECEIVED);
  // Must come after the change: the news refreshes the page, which would otherwise still show the
  // step as unclaimed.
  Event_News(kFeast, AF_EVENT_REWARD_ACK);
}

MODULE(Events, ThanksGivenFeast) {
  claimRequest = {};
  // The feast is a tab on the Thanksgiving page.
  Event_Is({kFeast}, {.asks = {},
                      .open = [](int) { Event_GotoByType(SPECIAL_EVENT_THANKS_GIVING); },
                      .came = [](int) { EventPage_Refresh(SPECIAL_EVENT_THANKS_GIVING); }});
  HANDLE(AF_EVENT_INFO_ACK, Event_ThanksGivenDay_DonateAck);
  HANDLE(AF_EVENT_REWARD_ACK, Event_ThanksGivenDay_DonateRewardAck);
}
