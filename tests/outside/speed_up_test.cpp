/*
 * Checks which hourglasses the game spends when the player ends a queue with one tap. A table
 * gives the time left and the items owned; each case starts a queue in a new city, taps the button
 * and adds up the items in the requests sent.
 */
#include "outside/SpeedUp.h"

#include "Enum/Cmd.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "UISystem/UIManager.h"
#include "host/Clock.h"
#include "protobuf/item.pb.h"
#include "support/City.h"

// One tap finishes a queue and wastes no hourglass. The last five minutes of a build are free.
TEST(SpeedUp, FinishesAQueueWithoutWastingItems) {
  using Items = std::map<int, int64_t>;
  constexpr int kMinute = 301, kFiveMinutes = 302, kHour = 304;
  // In the third case, five minutes and two single ones make 420 seconds, enough for 400. In the
  // fourth, the five minutes cover 100 seconds alone, so the single minute is kept. In the fifth,
  // one minute is too little and nothing is spent. The build needs items for only 400 - 300 = 100
  // seconds, hence two minutes.
  const struct {
    int queue, seconds;
    Items owned, used;
  } kCases[] = {
      {enProgType_Research, 50, {{kMinute, 5}, {kHour, 1}}, {{kMinute, 1}}},
      {enProgType_Research, 120, {{kMinute, 5}}, {{kMinute, 2}}},
      {enProgType_Research, 400, {{kMinute, 3}, {kFiveMinutes, 1}}, {{kMinute, 2}, {kFiveMinutes, 1}}},
      {enProgType_Research, 100, {{kMinute, 1}, {kFiveMinutes, 1}}, {{kFiveMinutes, 1}}},
      {enProgType_Research, 100, {{kMinute, 1}}, {}},
      {enProgType_Build, 400, {{kMinute, 5}}, {{kMinute, 2}}},
  };
  for (const auto& c : kCases) {
    SCOPED_TRACE(c.seconds);
    City game;
    GetAccountData().ReplaceProItemData(c.owned);
    const int64_t now = zgame::ServerTime(), end = now + c.seconds * 1000;
    if (c.queue == enProgType_Build) AddBuildingProg(1, now, end, false, {}, BSTATUS_BUILD);
    else AddResearchProg(1, now, end, false, 0, 0);
    SpeedUp_OpenSpeedUpPage(c.queue, 1);
    // The button can't be tapped if the items don't suffice.
    EXPECT_EQ(game.tap("UI/ui_SpeedUpList", "End"), !c.used.empty());
    Items used;
    for (const zgame::Request& request : zgame::SentRequests()) {
      if (request.command != USE_ITEM_REQ) continue;
      protocol::UseItemInfo item;
      item.ParseFromString(request.body);
      // Adds up the amounts, so it doesn't matter whether equal items are sent in one request or
      // in several.
      used[item.itemid()] += item.itemcnt();
    }
    EXPECT_EQ(used, c.used);
  }
}
