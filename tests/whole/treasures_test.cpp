/*
 * Draws treasures as a player and judges the draws by what changes in the client's data: one test
 * taps through the pages to the free draw, the other sends requests directly and counts the keys
 * they use up.
 */
#include "Halidom/Treasures.h"
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Halidom/Lists.h"
#include "Halidom/MainPage.h"
#include "core/City.h"
#include "core/Packet.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "protobuf/draw2.pb.h"
#include "support/Online.h"

// The first draw needs no key and gives a treasure.
TEST(Treasures, FirstDrawOfANewPlayerIsFree) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  Halidom_ListReq();  // as the menu of the art gallery does, once it is built
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kHalidomMain); }, 10));
  ASSERT_TRUE(game.until([] { return !UI_HasPageLayer("UI/Waiting_connect"); }, 10));
  EXPECT_TRUE(Halidom_GetOwnList().empty());
  ASSERT_TRUE(game.tap(kHalidomMain, "ToChest"));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/Ui_Halidom_Lottery"); }, 10));
  game.run(1);
  ASSERT_TRUE(game.tap("UI/Ui_Halidom_Lottery", "Free"));
  ASSERT_TRUE(game.until([] { return !Halidom_GetOwnList().empty(); }, 10));
  EXPECT_TRUE(Treasure_Get(Halidom_GetOwnList()[0]).isNew);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/ui_bag_usemoreboxs"); }, 20));
  EXPECT_FALSE(UI_GetNode(UI_GetPageLayerByName("UI/Ui_Halidom_Lottery"), "Free").isShown())
      << "the free draw must be offered only once a day";
}

// The player can draw up to the weekly limit, and again in the next week.
TEST(Treasures, DrawsAreLimitedPerWeek) {
  constexpr int kKey = 19407, kMost = 200, kAtOnce = 10;
  constexpr int64_t kWeek = 6 * 24 * 3600 * 1000LL;
  Online game;
  ASSERT_TRUE(game.enterCity());
  protocol::TurntableNewReq ten;
  ten.set_eventtype(SOLO_EVENT_HALIDOM_CHEST);
  ten.set_isten(true);
  // Gives 600 keys, more than the 420 that all requests of both weeks could use, so a lack of keys
  // can't be what stops the draws.
  practice::GiveItem(*game.server.sessions().front(), kKey, 3 * kMost);
  game.run(1);
  for (int week = 1; week <= 2; ++week) {
    const int64_t keys = Util_GetItemCount(kKey);
    // Sends one request too many on purpose: draws runs from 0 to 200 in tens, which makes 21
    // requests for 210 draws, and the last must be refused to keep the difference at 200.
    for (int draws = 0; draws <= kMost; draws += kAtOnce) Packet_Full(TURNTABLE_NEW_REQ, ten);
    game.run(1);
    EXPECT_EQ(keys - Util_GetItemCount(kKey), kMost) << "in week " << week;
    zgame::Clock_Set(zgame::DeviceTime() + kWeek);
    game.run(1);
  }
}
