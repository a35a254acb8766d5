#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "Milestone/Milestone.h"
#include "core/Host.h"
#include "UISystem/UIManager.h"
#include "event/Event.h"
#include "event/EventPage.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/Log.h"
#include "protobuf/event.pb.h"
#include "protobuf/quest.pb.h"
#include "support/Online.h"

// Every event that the game's tables know can be opened from the list, and closed again; a fault on any page fails the test.
TEST(Events, EachTypeOpens) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  Event_Open();
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/Event_all"); }, 5));
  std::set<int> types;
  for (const EventRecord& event : Event_List()) types.insert(event->type());
  EXPECT_GT(types.size(), 140u);
  for (int type : types) {
    const size_t notes = zgame::Notes().size();
    Event_GotoByType(type);
    const auto isAnswered = [&] {
      return !UI_IsCurPageLayerByName("UI/Event_all") || zgame::Notes().size() > notes || UI_HasPageLayer("UI/UI_Tips");
    };
    EXPECT_TRUE(game.until(isAnswered, 5)) << type << " " << Event_GetNameByType(type);
    UI_CloseAllPageLayerByZOrder();
    game.frames(2);
    Event_Open();
    game.until([] { return UI_IsCurPageLayerByName("UI/Event_all"); }, 5);
  }
}

// None runs past its end, and the next ones begin.
TEST(Milestones, GoOnWithTime) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  const practice::Role& role = game.server.world.roles.at(GetAccountData().GetPlayerUserID());
  const auto states = [&] {
    std::vector<int> states;
    for (const protocol::HistoryQuestInfo& milestone : role.milestones->questlist()) states.push_back(milestone.status());
    return states;
  };
  constexpr int kWaits = HISTORY_SERVER_TASK_STATUS_WAITE, kRuns = HISTORY_SERVER_TASK_STATUS_RUNNING,
                kDone = HISTORY_SERVER_TASK_STATUS_FINISH, kMissed = HISTORY_SERVER_TASK_STATUS_EXPIRE;
  EXPECT_EQ(states(), (std::vector{kDone, kRuns, kRuns, kWaits, kWaits}));
  for (const auto& [days, expected] : {std::pair{3, std::vector{kDone, kMissed, kRuns, kWaits, kWaits}},
                                       {2, {kDone, kMissed, kMissed, kRuns, kWaits}},
                                       {20, {kDone, kMissed, kMissed, kMissed, kMissed}}}) {
    zgame::Clock_Step(days * 24 * 3600);
    game.run(1);
    EXPECT_EQ(states(), expected) << days;
  }
  EXPECT_EQ(Milestone_GetFloatingBubbleStatus(), kMilestoneFinished) << "what was reached can still be claimed";
}
