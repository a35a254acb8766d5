#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "Milestone/Milestone.h"
#include "UISystem/UI.h"
#include "event/Calendar.h"
#include "event/Event.h"
#include "event/EventData.h"
#include "event/Quests.h"
#include "event/Ranks.h"
#include "event/ranks/RankHistory.h"
#include "protobuf/draw3.pb.h"
#include "support/Online.h"

namespace {
constexpr char kOffer[] = "UI/ui_messageBoxHyperlink", kWaiting[] = "UI/Waiting_connect";
}

// Whatever answer the connection takes with it, the player connects again and gets what he asked for at the second try.
TEST(LostAnswers, ComeWhenThePlayerAsksAgain) {
  struct Request {
    std::function<void()> ask;
    int answer;
    const char* page;
  };
  const Request requests[] = {
      {Event_Open, EVENT_LIST_NTF, "UI/Event_all"},
      {[] { Event_GotoByType(SOLO_EVENT_BUILDING); }, GET_EVENT_DETAIL_ACK, "UI/Event_Champion"},
      {[] { Event_RankOpen(SOLO_EVENT_BUILDING, SOLO_EVENT_BUILDING); }, EVENT_RANKLIST_ACK, "UI/Event_rank"},
      {[] { Event_GotoByType(SOLO_EVENT_WEEK_2); }, TURNTABLE_QUEST_LIST_NTF, "UI/Event_Task_New"},
      {[] { Event_GotoByType(SOLO_EVENT_LUCKYCAT); }, LUCKYCAT_INFO_NTF, "UI/Event_Sweepstakes"},
      {[] { Event_GotoByType(SPECIAL_EVENT_GIFT); }, TURNTABLE_LIST_ACK, "UI/Event_LuckyDraw1"},
      {[] { Event_GotoByType(SPECIAL_EVENT_TURN_TABLE); }, TURNTABLE_CHEST_NTF, "UI/Event_Turntable"},
      {[] { Event_GotoByType(SOLO_EVENT_FLIP_BRAND); }, FLIP_BRAND_BIG_REWARD_LIST_ACK, "UI/Event_SummerParty"},
      {[] { Event_GotoByType(SOLO_EVENT_MAN_AND_GOD); }, MAG_REWARD_LIST_ACK, "UI/Event_GodsVSHumans_Main"},
      {[] { Event_GotoByType(SOLO_EVENT_MONSTER); }, GET_EVENT_DETAIL_ACK, "UI/Event_invade"},
      {[] { Event_GotoByType(SOLO_EVENT_ANNIVERSARY); }, ANNIVERSARY_EVENT_SIGN_IN_ACK, "UI/Event_VarnianBirthday2020"},
      {[] { Event_GotoByType(SOLO_EVENT_TOP_BATTLE_SIGNUP); }, TOP_BATTLE_FIRST_SIGNUP_MAIN_NTF, "UI/Event_Peakwar_SignIn"},
      {Event_CalendarOpenReq, EVENT_CALENDAR_LIST_ACK, "UI/Event_Calendar"},
      {[] { Event_RankMoreGet(1); }, LAST_EVENT_LIST_ACK, "UI/Event_rankMore"},
      {Milestone_RequestInfo, HISTORY_QUEST_NTF, "UI/Milestone"},
  };
  Online game;
  ASSERT_TRUE(game.enterCity());
  for (const Request& request : requests) {
    SCOPED_TRACE(request.page);
    game.server.cutInside = request.answer;
    request.ask();
    game.run(3);
    EXPECT_FALSE(UI_HasPageLayer(request.page));
    EXPECT_TRUE(game.tap(kOffer, "Right"));
    game.run(5);
    EXPECT_FALSE(UI_HasPageLayer(kOffer));
    EXPECT_FALSE(UI_HasPageLayer(kWaiting));
    request.ask();
    game.run(1);
    EXPECT_TRUE(UI_HasPageLayer(request.page));
    EXPECT_FALSE(UI_HasPageLayer(kWaiting));
    while (UI_HasPageLayer(request.page)) UI_ClosePageLayerByName(request.page);
  }
}

TEST(LostAnswers, AnOpenPageKnowsWhatWasClaimed) {
  for (const int lost : {int{TURNTABLE_QUEST_NTF}, int{TURNTABLE_QUEST_REWARD_ACK}}) {
    SCOPED_TRACE(lost);
    Online game;
    ASSERT_TRUE(game.enterCity());
    Event_GotoByType(SOLO_EVENT_WEEK_2);
    game.run(1);
    game.server.cutInside = lost;
    const int quest = Event_Data(SOLO_EVENT_WEEK_2).quests->quests(0).id();
    Quest_Claim(SOLO_EVENT_WEEK_2, quest);
    game.run(3);
    EXPECT_TRUE(game.tap(kOffer, "Right"));
    game.run(5);
    for (const auto& held : Event_Data(SOLO_EVENT_WEEK_2).quests->quests())
      if (held.id() == quest) EXPECT_EQ(held.status(), QSTATUS_REWARD);
  }
}
