/*
 * Checks that a list of past events, requested by switching to the alliances (kind 2), is ignored
 * if it arrives after the player has closed the page.
 */
#include "Enum/Cmd.h"
#include "UISystem/UI.h"
#include "event/ranks/RankHistory.h"
#include "protobuf/event.pb.h"
#include "support/City.h"

TEST(RankHistory, LateResponseDoesNotReopenThePage) {
  constexpr char kPage[] = "UI/Event_rankMore";
  City game;
  const auto answer = [&](int kind) {
    protocol::LastEventListInfo past;
    past.add_events()->set_eventtype(kind);
    game.deliver(LAST_EVENT_LIST_ACK, past);
  };
  Event_RankMoreGet(1);
  answer(1);
  ASSERT_TRUE(game.tap(kPage, "Alliances"));
  EXPECT_EQ(game.sent<protocol::LastEventListReq>(LAST_EVENT_LIST_REQ).eventtype(), 2);
  UI_ClosePageLayerByName(kPage);
  answer(2);
  EXPECT_FALSE(UI_HasPageLayer(kPage));
}
