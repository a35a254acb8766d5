// Requests that are delayed arrive at a moment when the game no longer offers them.
#include "Enum/Cmd.h"
#include "Enum/Relocate.h"
#include "host/Clock.h"
#include "practice/Practice.h"
#include "practice/Sea.h"
#include "protobuf/map2.pb.h"
#include "support/City.h"

TEST(LateRequests, GiveNoResultOutsideOfASeaBattle) {
  City game;
  practice::Practice server;
  const auto session = server.SessionOf(server.world.NewRole("pat", 11).user.id());
  session->Serve(SEA_SETTLEMENT_REQ, "");
  EXPECT_EQ(practice::SeasonOf(*session).season.rankscore(), 0);
  EXPECT_EQ(practice::SeasonOf(*session).matches.usercompetitionlist_size(), 0);
}

// The player has tapped twice to return from a sea battle. The second request must not count as a paid relocation.
TEST(LateRequests, DontMoveACityThatHasReturned) {
  City game;
  practice::Practice server;
  practice::Role& role = server.world.NewRole("pat", 11);
  const int items = role.ItemAmount(TELEPORT_ITEM_RANDOM), x = role.user.xpos();
  protocol::AwesomeReloacteCity request;
  request.mutable_targetpos()->set_serverid(11);
  request.mutable_targetpos()->mutable_pos()->set_xpos(-1);
  server.SessionOf(role.user.id())->Serve(AWESOME_RELOCATE_CITY_REQ, request.SerializePartialAsString());
  EXPECT_EQ(role.ItemAmount(TELEPORT_ITEM_RANDOM), items);
  EXPECT_EQ(role.user.xpos(), x);
}

// A request can arrive after midnight, but before the server has started the next series of seven gifts.
TEST(LateRequests, SignInOnTheEighthDayForTheFirstGift) {
  constexpr int64_t kDay = 86'400'000;
  constexpr int kGift = 202, kMoreOfIt = 2;
  City game;
  practice::Practice server;
  practice::Role& role = server.world.NewRole("pat", 11);
  const auto session = server.SessionOf(role.user.id());
  for (int day = 1; day <= 8; ++day) {
    SCOPED_TRACE(day);
    const int before = role.ItemAmount(kGift);
    session->Serve(SIGN_IN_REQ, "");
    if (day == 1 || day == 8) EXPECT_EQ(role.ItemAmount(kGift), before + kMoreOfIt);
    zgame::Clock_Set(zgame::DeviceTime() + kDay);
  }
}
