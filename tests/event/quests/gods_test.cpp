/*
 * Checks the two sides of an event: the reward track for humans and the teams for gods. Track
 * builds the reward data, and Award finds a column of a step in the open reward page. The team
 * tests deliver the state, act on the page and deliver the changed state, because a choice is
 * shown only after the server has confirmed it and sent new data.
 */
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/UI.h"
#include "core/GameRecord.h"
#include "event/EventPage.h"
#include "event/EventTabs.h"
#include "event/quests/GodsVSHumans.h"
#include "host/Clock.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/event3.pb.h"
#include "support/City.h"

namespace {
constexpr char kMain[] = "UI/Event_GodsVSHumans_Main", kAwards[] = "UI/Event_GodsVSHumans_HumanAward";
constexpr int kType = SOLO_EVENT_MAN_AND_GOD;

// Steps need 100, 200 and 300 points, and the free reward of the first is already claimed. With
// 100 points only the advanced reward of that step can be open, so `unlocked` alone decides
// whether there is something to claim.
protocol::AmgBoxList Track(int64_t points, bool unlocked) {
  protocol::AmgBoxList track;
  track.set_curpoint(points);
  track.set_ifadvanced(unlocked);
  for (int level = 1; level <= 3; ++level) {
    protocol::AmgBoxInfo& step = *track.add_list();
    step.set_level(level);
    step.set_levelpoint(level * 100);
    step.set_status(level == 1);
  }
  return track;
}
Node Award(int step, const char* column) {
  return UI_GetNode(UI_GetListView(UI_GetPageLayerByName(kAwards), "List").getItem(step - 1), column);
}
}  // namespace

TEST(HumanAwards, AdvancedRewardsRequireThePack) {
  for (const bool unlocked : {false, true}) {
    City game;
    game.deliver(MAG_REWARD_LIST_ACK, Track(100, unlocked));
    EXPECT_EQ(Event_GodsVSHumansHasReward(), unlocked) << "the free reward of the first step is already claimed";
    Event_GodsVSHumansAwardOpen();
    EXPECT_EQ(zgame::Screen_Tap(UI_GetNode(Award(1, "Some"), "Claim")), unlocked);
    EXPECT_EQ(game.wasSent(GET_MAG_REWARD_REQ), unlocked);
    if (!unlocked) continue;
    const auto claim = game.sent<protocol::AmgGetReward>(GET_MAG_REWARD_REQ);
    EXPECT_TRUE(claim.ifadvanced());
    game.deliver(GET_MAG_REWARD_ACK, claim);
    EXPECT_TRUE(UI_GetNode(Award(1, "Some"), "Claimed").isVisible());
    // The other steps need 200 and 300 points, so nothing is left.
    EXPECT_FALSE(Event_GodsVSHumansHasReward());
  }
}

TEST(GodsTeams, AChosenPartnerCanBeRemindedEveryTenMinutes) {
  City game;
  protocol::ManAndGodAck sides;
  sides.add_selectteamuser()->set_userid(911);
  game.deliver(MAN_AND_GOD_ACK, sides);
  EventPage_Open(kType);
  EventTabs_Choose(UI_GetPageLayerByName(kMain), kType, 2);
  const Node choice = UI_GetNode(UI_GetPageLayerByName(kMain), "Choice");
  zgame::Screen_Tap(UI_GetNode(UI_GetListView(choice, "List").getItem(0), "Choose"));
  EXPECT_EQ(game.sent<protocol::AmgTeam>(MAG_TEAM_REQ).teamuser(), 911);
  game.deliver(MAG_TEAM_ACK);
  // The acknowledgement carries no team, so the page has to request the state again.
  EXPECT_TRUE(game.wasSent(MAN_AND_GOD_REQ));
  sides.set_teamtaskstatus(1);
  sides.mutable_team()->mutable_teamuser()->set_userid(911);
  game.deliver(MAN_AND_GOD_ACK, sides);
  EXPECT_FALSE(choice.isShown());
  // Returns the record that changes when a reminder is sent. An unchanged record means that the
  // tap was refused.
  const auto remind = [&] {
    game.tap(kMain, "Remind");
    return GetGameRecordConf(RecordKey::gad_chat_limit);
  };
  GetAccountData().SetInt64Param(Account::MuteExpiredMs, GetCurrServerTime() + 1000);
  EXPECT_EQ(remind(), "") << "the player is muted";
  GetAccountData().SetInt64Param(Account::MuteExpiredMs, 0);
  const std::string first = remind();
  EXPECT_FALSE(first.empty());
  // One second short of ten minutes. The next step completes the 600 seconds since the first
  // reminder, so the refused tap in between must not restart the wait.
  zgame::Clock_Set(zgame::DeviceTime() + 599'000);
  EXPECT_EQ(remind(), first);
  zgame::Clock_Set(zgame::DeviceTime() + 1000);
  EXPECT_NE(remind(), first);
}

TEST(GodsTeams, ATeamOpensOnlyAfterItWasRequested) {
  constexpr char kJoin[] = "UI/PersonArena_SignUp";
  City game;
  game.deliver(MAG_GET_TEAM_DETAIL_ACK);
  EXPECT_FALSE(UI_HasPageLayer(kJoin)) << "no team was requested";
  Event_GodsVSHumansSetTeamMasterID(911);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  // Setting the captain sends nothing that shows the waiting page, so the request is made
  // separately here.
  Packet_Number(MAG_GET_TEAM_DETAIL_REQ, 911);
  game.deliver(MAG_GET_TEAM_DETAIL_ACK);
  ASSERT_TRUE(game.tap(kJoin, "Join"));
  // The response has no content, so the captain must come from what was remembered before it
  // arrived.
  EXPECT_EQ(game.sent<protocol::AmgTeam>(MAG_SHARE_JOIN_REQ).captain(), 911);
}
