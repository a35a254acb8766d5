/*
 * Checks the stored data behind quests and exchange stores, mostly without looking at a page.
 * Quest lists and stores are delivered as server messages, Event_Data then gives back the sorted
 * copy, and Order turns it into a string of IDs that is easy to compare. Claims and exchanges are
 * sent first and then answered, since the answer is what changes the data.
 */
#include "event/Quests.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/Task.h"
#include "UISystem/UI.h"
#include "event/Event.h"
#include "event/EventData.h"
#include "event/Stores.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/shop2.pb.h"
#include "support/City.h"
#include "support/Tables.h"

namespace {
constexpr char kReward[] = "UI/UI_Reward_Item_Show";

// Works only for quests with IDs of one digit, as the IDs are joined without a separator.
std::string Order(int type) {
  std::string ids;
  for (const protocol::TurntableQuest& quest : Event_Data(type).quests->quests()) ids += std::to_string(quest.id());
  return ids;
}
protocol::TurntableQuestList Quests(int type, std::initializer_list<std::pair<int, int>> quests) {
  protocol::TurntableQuestList list;
  list.set_eventtype(type);
  for (const auto& [id, status] : quests) {
    list.add_quests()->set_id(id);
    list.mutable_quests(list.quests_size() - 1)->set_status(status);
  }
  return list;
}
void List(Game& game, int type) {
  protocol::EventListInfo list;
  list.set_isloginntf(true);
  list.add_events()->set_type(type);
  game.deliver(EVENT_LIST_NTF, list);
}
}  // namespace

// Finished quests come first, then those in progress, then claimed ones, each group by ID: 3, then
// 2 and 4, then 1. Claiming quest 3 moves it into the last group, which gives "2413". Both events
// have the same quest IDs, so a change that ignored the event would show up in the second one.
TEST(EventQuests, ClaimChangesOnlyTheQuestOfItsOwnEvent) {
  City game;
  List(game, SOLO_EVENT_WEEK_2);
  for (int type : {SOLO_EVENT_WEEK_2, SOLO_EVENT_FLOWER})
    game.deliver(TURNTABLE_QUEST_LIST_NTF,
                 Quests(type, {{4, QSTATUS_NORMAL}, {1, QSTATUS_REWARD}, {3, QSTATUS_FINISH}, {2, QSTATUS_NORMAL}}));
  EXPECT_EQ(Order(SOLO_EVENT_WEEK_2), "3241");
  EXPECT_TRUE(Event_QuestHasFinish());
  Quest_Claim(SOLO_EVENT_WEEK_2, 3);
  EXPECT_EQ(game.sent<protocol::TurntableRewardReq>(TURNTABLE_QUEST_REWARD_REQ).type(), SOLO_EVENT_WEEK_2);
  protocol::TurntableRewardAck reward;
  reward.set_eventtype(SOLO_EVENT_WEEK_2);
  reward.set_id(3);
  reward.add_items()->set_id(201);
  game.deliver(TURNTABLE_QUEST_REWARD_ACK, reward);
  EXPECT_TRUE(UI_HasPageLayer(kReward));
  // Closed so that the repeated answer would have to open the page again to be noticed.
  UI_ClosePageLayerByName(kReward);
  game.deliver(TURNTABLE_QUEST_REWARD_ACK, reward);
  EXPECT_FALSE(UI_HasPageLayer(kReward)) << "duplicate response";
  EXPECT_EQ(Order(SOLO_EVENT_WEEK_2), "2413");
  EXPECT_EQ(Order(SOLO_EVENT_FLOWER), "3241");
  EXPECT_FALSE(Event_QuestHasFinish());
  EXPECT_FALSE(Quest_CanClaim(SOLO_EVENT_FLOWER)) << "the event isn't listed, so its red dot could never disappear";
}

// The progress stops at the goal, so 700 of 500 reads 500/500. ConditionDisplay divides the goal
// but not the points: 2500 / 1000 is 2.5, and "3,000" is read as 3000 and becomes 3. A value that
// isn't a number, such as x, leaves the goal as it is. With a Display value, that value fills [p1]
// and the goal moves to [p2].
TEST(EventQuests, TextIncludesTheProgress) {
  Tables tables;
  City game;
  tables.texts("LC_Plain,Train [p1] \nLC_Two,Level [p1]: [p2] \n");
  tables.load(DataFileTurntableQuest, zgame::enDateKeyType_oneKey,
              "ID,Desc,Score,ConditionDisplay,Display\n1,LC_Plain,500,,\n2,LC_Plain,2500,1000,\n3,LC_Two,\"3,000\","
              "1000,7\n4,LC_Plain,8,x,\n");
  for (const auto& [id, points, text] : {std::tuple{1, 120.0, "Train 500 (120/500)"},
                                         {1, 700.0, "Train 500 (500/500)"},
                                         {2, 2.0, "Train 2.5 (2/2.5)"},
                                         {3, 1.0, "Level 7: 3 (1/3)"},
                                         {4, 0.0, "Train 8 (0/8)"}}) {
    protocol::TurntableQuest quest;
    quest.set_curpoint(points);
    EXPECT_EQ(Event_GetTaskDesc(GetGameData(DataFileTurntableQuest, id), quest), text);
  }
}

TEST(EventStores, ExchangeCountsInEveryStoreWithTheEntry) {
  City game;
  for (int type : {SOLO_EVENT_EXCHANGE, SOLO_EVENT_FESTIVAL_1}) {
    protocol::ProExchangeStoreList store;
    store.set_type(type);
    for (int id : {3, 1, 2}) {
      store.add_list()->set_exchangeid(id);
      // Only entry 1 has a limit, so exchanging it twice uses it up; zero means no limit. The
      // answer names just the entry and the count, no store, which is why both stores must change.
      store.mutable_list(store.list_size() - 1)->set_exchangelimit(id == 1 ? 2 : 0);
    }
    game.deliver(EXCHANGE_STORE_LIST_ACK, store);
  }
  Exchange_Send(1, 2);
  protocol::ItemExchangeInfo exchange;
  exchange.set_id(1);
  exchange.set_cnt(2);
  game.deliver(EXCHANGE_STORE_ACK, exchange);
  for (int type : {SOLO_EVENT_EXCHANGE, SOLO_EVENT_FESTIVAL_1}) {
    std::string order;
    for (const protocol::ExchangeDetail& entry : Event_Data(type).store->list()) order += std::to_string(entry.exchangeid());
    EXPECT_EQ(order, "231") << "used-up entries come last";
  }
}
