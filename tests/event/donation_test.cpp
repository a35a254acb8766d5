/*
 * Checks that donation messages change the right event and count for the right player. Record is
 * delivered as the starting state, then a claim or a donation message follows, and the checks read
 * the stored data through Event_Data. No page is opened.
 */
#include "event/Donation.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "core/Session.h"
#include "protobuf/event3.pb.h"
#include "support/City.h"

namespace {
protocol::EventDonateInfo Record(int type) {
  protocol::EventDonateInfo record;
  record.set_eventtype(type);
  record.set_minepoint(10);
  record.set_totalpoint(1000);
  for (int level = 1; level <= 2; ++level) record.add_list()->set_level(level);
  return record;
}
// Writes one character per reward in the order of the list, D for a received one. Two events
// joined give four characters, and the first two belong to the first event.
std::string StatesOf(int type) {
  std::string states;
  for (const protocol::AMChest& level : Event_Data(type).donation->list())
    states += level.status() == AWARD_RECEIVED ? 'D' : '.';
  return states;
}
}  // namespace

// Two festivals run at the same time, and both have a reward with level 2.
TEST(Donation, ClaimChangesOnlyItsOwnEvent) {
  City game;
  for (const int type : {SOLO_EVENT_DONATE, SOLO_EVENT_GUERBANG_2020}) game.deliver(DONATE_EVENT_INFO_ACK, Record(type));
  protocol::EventDonateReward claimed;
  claimed.set_rewardid(2);
  claimed.set_eventtype(SOLO_EVENT_DONATE);
  game.deliver(DONATE_EVENT_REWARD_ACK, claimed);
  EXPECT_EQ(StatesOf(SOLO_EVENT_DONATE) + StatesOf(SOLO_EVENT_GUERBANG_2020), ".D..");
  // The claim has to come before the response without a type, because it is what tells which event
  // is meant. Level 1 of the second event is the third character.
  Donation_Claim(SOLO_EVENT_GUERBANG_2020, 1);
  claimed.set_rewardid(1);
  claimed.clear_eventtype();
  game.deliver(DONATE_EVENT_REWARD_ACK, claimed);
  EXPECT_EQ(StatesOf(SOLO_EVENT_DONATE) + StatesOf(SOLO_EVENT_GUERBANG_2020), ".DD.")
      << "the response may lack the event type";
}

TEST(Donation, CountsOnlyThePlayersOwnDonations) {
  City game;
  game.deliver(DONATE_EVENT_INFO_ACK, Record(SOLO_EVENT_DONATE));
  protocol::EventDonateInfo news = Record(SOLO_EVENT_DONATE);
  news.set_minepoint(30);
  // The next account id stands for another player, whose 30 points must not replace the 10 of this
  // one.
  news.set_userid(Util_GetAccountID() + 1);
  game.deliver(DONATE_EVENT_ACK, news);
  EXPECT_EQ(Event_Data(SOLO_EVENT_DONATE).donation->minepoint(), 10);
  news.set_userid(Util_GetAccountID());
  // The message holds the new total, not an increase: 10 becomes 30, not 40.
  game.deliver(DONATE_EVENT_ACK, news);
  EXPECT_EQ(Event_Data(SOLO_EVENT_DONATE).donation->minepoint(), 30);
}
