/*
 * Checks the practice server's events from their opening to their end, mostly through the pages
 * that the player sees. A typical test enters the city, does deeds in the server's session or
 * sends requests, moves the clock past a deadline and runs the game for a moment so that both
 * sides can react. It then compares pages, item counts and letters with what was earned before.
 * Game and server share one process, so tests can read or change the server's role directly.
 * Clock_Set takes a time in milliseconds, but Clock_Step takes seconds.
 */
#include "practice/events/Events.h"
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/GameConstants.h"
#include "Enum/Royal.h"
#include "Enum/Task.h"
#include "Milestone/Milestone.h"
#include "UISystem/ShopPrice.h"
#include "UISystem/UIManager.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Packet.h"
#include "event/Event.h"
#include "event/EventPage.h"
#include "event/Stores.h"
#include "event/newcomer/GoldenAge.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/Log.h"
#include "practice/Device.h"
#include "practice/Gear.h"
#include "practice/Kingdom.h"
#include "practice/Leaders.h"
#include "practice/Moves.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/mail2.pb.h"
#include "protobuf/quest.pb.h"
#include "protobuf/shop2.pb.h"
#include "protobuf/task3.pb.h"
#include "store/Packs.h"
#include "support/Explorer.h"

// Opens every event that the practice server offers. A fault on any page fails the test.
TEST(Events, EveryEventPageOpens) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  Event_Open();
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/Event_all"); }, 5));
  // A set, because several events in the list can have the same type and one visit per type is
  // enough.
  std::set<int> types;
  for (const EventRecord& event : Event_List()) types.insert(event->type());
  EXPECT_GT(types.size(), 140u);
  for (int type : types) {
    // Remembers how many notes exist, so that only the notes caused by this event are examined
    // below.
    const size_t notes = zgame::Notes().size();
    Event_GotoByType(type);
    // An event has answered when something covers the list, a new note was written or a tip
    // appeared. An event may legitimately answer with a tip instead of a page.
    const auto isAnswered = [&] {
      return !UI_IsCurPageLayerByName("UI/Event_all") || zgame::Notes().size() > notes || UI_HasPageLayer("UI/UI_Tips");
    };
    EXPECT_TRUE(game.until(isAnswered, 5)) << type << " " << Event_GetNameByType(type);
    for (size_t i = notes; i < zgame::Notes().size(); ++i) EXPECT_FALSE(zgame::Notes()[i].starts_with("the page of event"));
    // The list must be on top again before the next event. Otherwise, a leftover page would count
    // as the next event's answer at once.
    UI_CloseAllPageLayerByZOrder();
    game.frames(2);
    Event_Open();
    game.until([] { return UI_IsCurPageLayerByName("UI/Event_all"); }, 5);
  }
}

namespace {
// Returns the rewards of finished quests. Ignores quests with a start time, because midnight doesn't end them.
std::map<int, int64_t> Unclaimed(int type) {
  // Adds up the amounts per item, because a letter is compared as one total per item. Two quests
  // with 5 and 10 of the same item give one entry of 15.
  std::map<int, int64_t> earned;
  for (const protocol::TurntableQuest& quest : Event_Data(type).quests->quests())
    if (quest.status() == QSTATUS_FINISH && !quest.starttime())
      for (const ItemCount& item : ItemList(quest.items())) earned[item.id] += item.count;
  return earned;
}
}  // namespace

// The week ends while the event's page is open. Unclaimed rewards arrive by letter once, and the next week has its own
// quests. The stores of the Golden Age are half full again.
TEST(Events, OpenPageShowsTheEndAndRestartOfAWeek) {
  static constexpr char kPage[] = "UI/Event_Task_New";
  Explorer game;
  ASSERT_TRUE(game.enterCity());
  Event_GotoByType(SOLO_EVENT_WEEK_2);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kPage); }, 5));
  const auto unclaimed = [](const protocol::TurntableQuestList& list) {
    return std::ranges::count(list.quests(), QSTATUS_FINISH, &protocol::TurntableQuest::status);
  };
  const auto title = [] { return UI_Find<Text>(UI_Find(UI_GetPageLayerByName(kPage), "Time"), "Title").getString(); };
  const std::string name = Event_GetNameByType(SOLO_EVENT_WEEK_2);
  // Must be read before the clock moves, because the end of the week takes the finished quests
  // away. An empty map would make the comparison with the letter meaningless.
  const std::map<int, int64_t> earned = Unclaimed(SOLO_EVENT_WEEK_2);
  ASSERT_FALSE(earned.empty());

  const EventTimes times = Event_Times(*Event_GetSimpleEventInfo(SOLO_EVENT_WEEK_2));
  // One second past the end. The following run gives the server time to close the event and the
  // open page time to show it.
  zgame::Clock_Set(times.closes + 1000);
  game.run(2);
  EXPECT_FALSE(Event_HasEventByType(SOLO_EVENT_WEEK_2));
  EXPECT_EQ(title(), GetGameTextChar("LC_ALERT_SIGNIN_IS_OVER"));
  EXPECT_EQ(unclaimed(*Event_Data(SOLO_EVENT_WEEK_2).quests), 0);
  EXPECT_EQ(game.Letters()[name], earned);

  constexpr int64_t kWeek = 7 * 24 * 3600 * 1000LL;
  // The same event opens again exactly one week after its previous opening, so the old opening
  // time is enough to find the next one.
  zgame::Clock_Set(times.opens + kWeek);
  game.run(2);
  EXPECT_TRUE(Event_HasEventByType(SOLO_EVENT_WEEK_2));
  EXPECT_EQ(title(), GetGameTextChar("LC_EVENT_Time_Activity_End"));
  EXPECT_EQ(unclaimed(*Event_Data(SOLO_EVENT_WEEK_2).quests), 0);
  // The total is still the same as after the first end. A second letter at the restart would
  // double it.
  EXPECT_EQ(game.Letters()[name], earned);
  // Requests the data of the Golden Age, so that the stores read below are those after the
  // restart.
  Packet_Number(PANDORA_BOX_REQ, SOLO_GOLDEN_AGE);
  game.run(1);
  const GoldenStore food = GoldenAge_Stores().front();
  // Without this check, an empty store would pass the next line, because half of 0 is 0.
  EXPECT_GT(food.limit, 0);
  EXPECT_EQ(food.filled, food.limit / 2);
}

// Unopened chests of the alliance's commission arrive by letter, and contain the items that the player has chosen.
TEST(Events, UnopenedCommissionChestsArriveByLetter) {
  Explorer game;
  ASSERT_TRUE(game.enterCity());
  protocol::GetAMChestReq choice;
  // Saves the choice of an item for the chests of level 2 without opening them. They must stay
  // unopened until the event ends.
  choice.set_type(AM_CHEST_SAVE);
  choice.add_req()->set_level(2);
  choice.mutable_req(0)->set_itemid(3);
  Packet_Full(GET_ALLIANCE_MISSION_CHEST_REQ, choice);
  game.run(1);
  // The letter will get the next number. This holds only while no other letter is sent between
  // here and the end of the event.
  const int64_t lastMail = game.server.world.lastMail;
  zgame::Clock_Set(Event_Times(*Event_GetSimpleEventInfo(ALLIANCE_EVENT_MISSION)).closes + 1000);
  game.run(2);
  const std::map<int, int64_t> inLetter{{301, 4}, {201, 1}};
  ASSERT_EQ(game.Letters()[Event_GetNameByType(ALLIANCE_EVENT_MISSION)], inLetter);

  // The counts are taken after the letter has arrived but before it is read. The increase below
  // therefore comes from reading it, not from its delivery.
  constexpr int kChosen = 301, kOthers = 201;
  const int64_t chosen = Util_GetItemCount(kChosen), others = Util_GetItemCount(kOthers);
  protocol::ReadMailReqInfo read;
  read.set_mailid(lastMail + 1);
  Packet_Full(READ_MAIL_REQ, read);
  game.run(1);
  EXPECT_EQ(Util_GetItemCount(kChosen), chosen + 4);
  EXPECT_EQ(Util_GetItemCount(kOthers), others + 1);
}

// A player who returns to the betting page sees the result first. Otherwise, the winnings arrive by letter.
TEST(Events, BetsArePaidAfterTheirMatch) {
  constexpr int64_t kHour = 3600 * 1000LL;
  constexpr int kCoin = 17648;
  Explorer game;
  ASSERT_TRUE(game.enterCity());
  Event_GotoByType(SPECIAL_EVENT_GAMBLE_WORLDCUP);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/Event_worldcup"); }, 5));
  protocol::GambleBetReq bet;
  bet.set_betstatus(GAMBLE_BET_STATUS_WIN);
  // Two bets on different matches. The result of match 6 will be seen on the page, while match 9
  // stays unseen until the event ends.
  for (const auto& [match, stake] : {std::pair{6, 100}, {9, 200}}) {
    bet.set_gambelid(match);
    bet.set_betcoin(stake);
    Packet_Full(GAMBLE_BET_REQ, bet);
    game.run(1);
  }
  UI_CloseAllPageLayerByZOrder();

  const EventTimes times = Event_Times(*Event_GetSimpleEventInfo(SPECIAL_EVENT_GAMBLE_WORLDCUP));
  // 50 hours after the opening, match 6 is decided. The page shows its stake of 100 and the 150
  // won, which is one and a half times the stake.
  zgame::Clock_Set(times.opens + 50 * kHour);
  game.run(2);
  Event_GotoByType(SPECIAL_EVENT_GAMBLE_WORLDCUP);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/Event_worldcup_lastdaybet"); }, 5));
  const Page day = UI_GetPageLayerByName("UI/Event_worldcup_lastdaybet");
  EXPECT_EQ(UI_GetText(day, "Stake").getString(), "100");
  EXPECT_EQ(UI_GetText(day, "Won").getString(), "150");

  zgame::Clock_Set(times.closes + 1000);
  game.run(2);
  // Only the bet of 200 on match 9 is paid here, with 300. The 150 of match 6 were already shown
  // on the page, and paying them again would make 450.
  EXPECT_EQ(game.Letters()[Event_GetNameByType(SPECIAL_EVENT_GAMBLE_WORLDCUP)][kCoin], 300);
}

// The player pays just before an event ends, and the receipt arrives after the end.
TEST(Events, LateReceiptGivesTheSameRewards) {
  constexpr int kDay = 24 * 3600, kShop = 0, kChosen = 4500;
  // One way to buy a pack: the event's type, the list that contains the pack, the delay of the
  // late receipt in days, and whether the player does anything for the event beforehand.
  struct Case {
    int type, packs, days = 0;  // until the late receipt arrives
    bool takesPart = true;
  };
  for (const auto& [type, list, days, takesPart] : {Case{SOLO_BATTLE_PASS, kShop},
                                                    {.type = SOLO_BATTLE_PASS, .packs = kShop, .takesPart = false},
                                                    {SOLO_EVENT_FESTIVAL_1, SOLO_EVENT_USER_GROUP_ARENA},
                                                    {SOLO_EVENT_MAN_AND_GOD, SOLO_EVENT_MAN_AND_GOD},
                                                    {SOLO_EVENT_OPTIONAL_PKG, SOLO_EVENT_OPTIONAL_PKG, 7}}) {
    SCOPED_TRACE(type);
    // The index is the value of "late", so gained[0] belongs to the early receipt and gained[1] to
    // the late one.
    std::map<int, int64_t> gained[2];  // with an early and a late receipt
    for (const bool late : {false, true}) {
      // Both runs start with a new game. Items or letters from the early run would otherwise count
      // for the late one.
      Explorer game;
      practice::Device device{game.server.world};
      ASSERT_TRUE(game.enterCity());
      practice::Session& session = *game.server.sessions().front();
      if (takesPart) {
        Event_GotoByType(type);
        game.run(1);
        // These deeds earn progress before the purchase, so that a pack which also unlocks rewards
        // for progress has something to give.
        for (const auto& [kind, amount] : {std::pair{practice::Deed::Train, 1000}, {practice::Deed::DefeatMonster, 20}})
          session.Did({kind, amount, 10});
      } else {
        game.server.world.beginning = practice::Beginning::New;  // no quest is done from the start
      }
      const protocol::IAPListInfo packs = practice::PacksOf(session, list);
      const auto pack = std::ranges::find(packs.list(), type, &protocol::IAPPackageInfo::eventtype);
      ASSERT_NE(pack, packs.list().end());
      // Three seconds remain. The purchase and the early receipt need one second, and the three
      // seconds that follow lead past the end.
      zgame::Clock_Set(Event_Times(*Event_GetSimpleEventInfo(type)).closes - 3000);
      // The choice of items must reach the server before the purchase, because the receipt carries
      // only the pack. Events without a choice skip the request.
      protocol::OptionalPkgItem choice;
      choice.set_pkgid(pack->id());
      for (const int item : {0, kChosen}) choice.add_selectdata()->set_id(item);
      if (type == SOLO_EVENT_OPTIONAL_PKG) Packet_Full(IAP_SELECT_OPTIONAL_PKG_REQ, choice);
      Util_BuyPacket(*pack);
      game.run(1);
      // Only the early run fetches the receipt while the event is still open. In the late run, the
      // poll after the delay is the first one.
      if (!late) device.Poll();
      game.run(3);
      zgame::Clock_Step(days * kDay);
      device.Poll();
      game.run(1);
      // Adds the letter and the bag together. The chosen item may arrive by either way, and only
      // the sum has to agree.
      gained[late] = game.Letters()[Event_GetNameByType(type)];
      gained[late][kChosen] += Util_GetItemCount(kChosen);
    }
    EXPECT_EQ(gained[1], gained[0]);
    // The addition above creates an entry for the chosen item even if its amount is 0, so the size
    // is at least 1. A pack without any reward gives 1 + 0 and fails.
    EXPECT_GT(gained[0].size() + gained[0][kChosen], 1u) << "the pack gave nothing";
  }
}

// The new list of events doesn't contain last week's event. Its open page must not show that it continues.
TEST(Events, OpenPageShowsThatItsEventHasEnded) {
  Online game;
  // Both settings must be made before the player enters the city, since they decide which events
  // the first list contains.
  game.server.world.hasAllEvents = false;
  game.server.world.beginning = practice::Beginning::Settled;
  ASSERT_TRUE(game.enterCity());
  Event_GotoByType(SOLO_EVENT_QUEST);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/Event_Champion"); }, 5));
  // The event has to end while its page is open, so the clock stops one second before the end and
  // the game runs across it.
  zgame::Clock_Set(Event_Times(*Event_GetSimpleEventInfo(SOLO_EVENT_QUEST)).closes - 1000);
  game.run(5);
  EXPECT_FALSE(Event_HasEventByType(SOLO_EVENT_QUEST));
  const Node time = UI_Find(UI_GetPageLayerByName("UI/Event_Champion"), "Time");
  EXPECT_EQ(UI_Find<Text>(time, "Title").getString(), GetGameTextChar("LC_ALERT_SIGNIN_IS_OVER"));
}

// Progress appears on the open page at once. On the next day, the tasks restart and the points stay.
TEST(Events, DailyTasksRestartOnTheirOpenPage) {
  static constexpr char kPage[] = "UI/Event_GodsVSHumans_Main";
  constexpr int64_t kDay = 24 * 3600 * 1000LL;
  Online game;
  ASSERT_TRUE(game.enterCity());
  Event_GotoByType(SOLO_EVENT_MAN_AND_GOD);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kPage); }, 5));
  const auto progress = [] { return UI_GetText(UI_Find(UI_GetPageLayerByName(kPage), "Task1"), "Progress").getString(); };
  const auto points = [] { return UI_GetText(UI_GetPageLayerByName(kPage), "Man").getString(); };
  const std::string before = points();
  // Done directly in the server's session. The page is not opened again, so the new text can come
  // only from the server's message.
  game.server.sessions().front()->Did({practice::Deed::DefeatMonster, 7, 1});
  game.run(1);
  EXPECT_EQ(progress(), "7/10");
  const std::string earned = points();
  EXPECT_GT(earned, before);
  // The division drops the time of day, and adding one gives the next midnight. From 15:00 on day
  // 100, this leads to one second after the start of day 101.
  zgame::Clock_Set((zgame::DeviceTime() / kDay + 1) * kDay + 1000);
  game.run(3);
  EXPECT_EQ(progress(), "0/10");
  EXPECT_EQ(points(), earned);
}

// The chests of a team arrive by letter once, even if an older saved game still has them as unclaimed.
TEST(Events, TeamChestsArriveOnce) {
  // This day is in seconds, because it is passed to Clock_Step.
  constexpr int kType = SOLO_EVENT_MAN_AND_GOD, kDay = 24 * 3600;
  Explorer game;
  ASSERT_TRUE(game.enterCity());
  protocol::AmgTeam team;
  // Joins the team of the first practice leader.
  team.set_teamuser(practice::kLeaders[0].id);
  Packet_Full(MAG_TEAM_REQ, team);
  game.run(1);
  zgame::Clock_Step(kDay);
  game.run(2);
  // A reference to the server's own list, not a copy. The changes below therefore affect what the
  // server will find when the event ends.
  protocol::TurntableQuestList& track = practice::QuestsOf(*game.server.sessions().front(), kType);
  std::map<int, int64_t> earned;
  for (protocol::ProChest& chest : *track.mutable_chests()) {
    // Sets all chests back to unclaimed, as in the older saved game. Only those within the reached
    // points belong in the letter: with 50 points, a chest at 40 counts and one at 60 doesn't.
    chest.set_status(AWARD_UNRECEIVE);
    if (chest.point() <= track.curpoint())
      for (const ItemCount& item : ItemList(chest.items())) earned[item.id] += item.count;
  }
  // Without points, no chest would be earned, and an absent letter would equal the empty map.
  EXPECT_GT(track.curpoint(), 0);
  EXPECT_EQ(game.Letters()[Event_GetNameByType(kType)], earned);
  zgame::Clock_Set(Event_Times(*Event_GetSimpleEventInfo(kType)).closes + 1000);
  game.run(2);
  EXPECT_EQ(game.Letters()[Event_GetNameByType(kType)], earned);
}

// The milestones of the kingdom follow a timetable. The clock moves forward in three steps, and
// after each one the server's record must show which milestones wait, run, are finished or have
// been missed.
TEST(Milestones, BeginAndEndOnTime) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  const practice::Role& role = game.server.world.roles.at(GetAccountData().GetPlayerUserID());
  // Reads the record anew at each call, in the order of the milestones, so one comparison covers
  // all five.
  const auto states = [&] {
    std::vector<int> states;
    for (const protocol::HistoryQuestInfo& milestone :
         role.records.Of<Held<protocol::HistoryQuestNtf>>("milestones")->questlist())
      states.push_back(milestone.status());
    return states;
  };
  constexpr int kWaits = HISTORY_SERVER_TASK_STATUS_WAITE, kRuns = HISTORY_SERVER_TASK_STATUS_RUNNING,
                kDone = HISTORY_SERVER_TASK_STATUS_FINISH, kMissed = HISTORY_SERVER_TASK_STATUS_EXPIRE;
  EXPECT_EQ(states(), (std::vector{kDone, kRuns, kRuns, kWaits, kWaits}));
  // The steps add up, so the states are checked after 3, 5 and 25 days. The second milestone is
  // missed by day 3 and the third by day 5, when the fourth begins. The first is finished and
  // never changes to missed.
  for (const auto& [days, expected] : {std::pair{3, std::vector{kDone, kMissed, kRuns, kWaits, kWaits}},
                                       {2, {kDone, kMissed, kMissed, kRuns, kWaits}},
                                       {20, {kDone, kMissed, kMissed, kMissed, kMissed}}}) {
    zgame::Clock_Step(days * 24 * 3600);
    game.run(1);
    EXPECT_EQ(states(), expected) << days;
  }
  EXPECT_EQ(Milestone_GetFloatingBubbleStatus(), kMilestoneFinished) << "a finished milestone must stay claimable";
}

// A player may reach a milestone's goal before it begins. The progress must not count as finished
// while the milestone waits, but must be recognized at its start without another deed.
TEST(Milestones, EarlierProgressCountsWhenAMilestoneBegins) {
  // Positions in the list of milestones, counted from 0. Both milestones still wait when the game
  // begins.
  constexpr int kLearning = 3, kCities = 4, kDays = 24 * 3600;
  Online game;
  ASSERT_TRUE(game.enterCity());
  practice::Session& session = *game.server.sessions().front();
  const auto ownStatus = [&](int milestone) {
    return session.role->records.Of<Held<protocol::HistoryQuestNtf>>("milestones")
        ->questlist(milestone)
        .extaskinfo()
        .status();
  };
  // Changing the level alone tells the server nothing. The deed after it makes the server look at
  // the buildings again.
  session.role->buildings.mutable_buildings(0)->set_level(20);
  session.Did({practice::Deed::Build});
  EXPECT_EQ(ownStatus(kCities), HISTORY_USER_TASK_STATUS_WAITE);
  // After 5 days, the milestone for research runs, so the deed below finishes it at once.
  zgame::Clock_Step(5 * kDays);
  game.run(1);
  session.Did({practice::Deed::Research, 5});
  EXPECT_EQ(ownStatus(kLearning), HISTORY_USER_TASK_STATUS_FINISH);
  // On day 9, the last milestone has begun. Nothing was built since the first day, so its status
  // can come only from the earlier level.
  zgame::Clock_Step(4 * kDays);
  game.run(1);
  EXPECT_EQ(ownStatus(kCities), HISTORY_USER_TASK_STATUS_FINISH);
}

// Exchanging several at once takes and gives the same items as single exchanges, and the store counts each.
TEST(Events, StoreExchangesSeveralAtOnce) {
  static constexpr char kPage[] = "UI/Event_exchange";
  constexpr int kType = SOLO_EVENT_EXCHANGE_4, kPaid = 20101, kGained = 4005;
  Online game;
  ASSERT_TRUE(game.enterCity());
  Event_GotoByType(kType);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kPage); }, 5));
  // Searches by the paid and the gained item at each call, because the server's answer changes the
  // count in the stored list. A copy kept from the start would stay at its old count.
  const auto entry = [] {
    for (const protocol::ExchangeDetail& one : Event_Data(kType).store->list())
      if (one.itemsreq(0).id() == kPaid && one.itemsget(0).id() == kGained) return one;
    return protocol::ExchangeDetail();
  };
  // The player must be able to afford two exchanges, or the amount couldn't be raised.
  ASSERT_GE(Exchange_Most(entry()), 2);
  const int64_t paid = Util_GetItemCount(kPaid), gained = Util_GetItemCount(kGained);
  Exchange_Ask(entry(), 2);
  EXPECT_TRUE(game.tap("UI/ui_bag_buy", "Plus"));
  EXPECT_TRUE(game.tap("UI/ui_bag_buy", "Ok"));
  EXPECT_TRUE(game.until([&] { return entry().exchangecnt() == 2; }, 5));
  // One exchange takes 5 and gives 2, so two of them take 10 and give 4.
  EXPECT_EQ(Util_GetItemCount(kPaid), paid - 10);
  EXPECT_EQ(Util_GetItemCount(kGained), gained + 4);
  // Opens the event again to check that the count remains after the page has asked for its data
  // once more.
  Event_GotoByType(kType);
  game.run(1);
  EXPECT_EQ(entry().exchangecnt(), 2);
}

// In normal play, about a dozen events run at the same time. Each one can be opened, and there are many different ones over
// time.
TEST(Events, PlayersGetAboutADozenSuitableEventsPerWeek) {
  constexpr int64_t kWeek = 6 * 24 * 3600 * 1000LL;
  Online game;
  game.server.world.hasAllEvents = false;
  game.server.world.beginning = practice::Beginning::New;
  game.server.world.senate = 5;
  ASSERT_TRUE(game.enterCity());
  // Remembers the types across all weeks. Each one is opened only the first time it appears, but
  // it still counts for the number of events in later weeks.
  std::set<int> met;
  for (int week = 0; week < 12; ++week) {
    std::set<int> types;
    for (const EventRecord& event : Event_List()) types.insert(event->type());
    EXPECT_GE(types.size(), 8u) << week;
    EXPECT_LE(types.size(), 18u) << week;
    for (const int type : types) {
      if (!met.insert(type).second) continue;
      Event_GotoByType(type);
      // The result of the wait is ignored on purpose: the check below for a tip decides whether
      // the event could be opened.
      game.until([] { return UI_HasPageLayer("UI/UI_Tips") || !UI_HasPageLayer("UI/Waiting_connect"); }, 5);
      game.run(0.5);
      EXPECT_FALSE(UI_HasPageLayer("UI/UI_Tips")) << "week " << week << ": " << Event_GetNameByType(type) << " " << type;
      UI_CloseAllPageLayerByZOrder();
      game.run(0.5);
    }
    zgame::Clock_Set(zgame::DeviceTime() + kWeek);
    game.run(2);
  }
  // A single week has at most 18 types, so more than 60 can be reached only if the selection
  // changes over the weeks.
  EXPECT_GT(met.size(), 60u);
}

// Follows the player's way to a donation reward: the eighth tab, its chests, then the claim. The
// server's data must confirm the claim, not just the page with the reward.
TEST(Events, DonationLevelsOfTheSevenNightsAreClaimed) {
  constexpr int kType = SOLO_EVENT_CHRISTMAS_SEVEN_DAY;
  Online game;
  ASSERT_TRUE(game.enterCity());
  // The deeds come first, so that a level has already been reached when the chests are opened.
  game.server.sessions().front()->Did({practice::Deed::Build, 20});
  Event_GotoByType(kType);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/Task_7DaysMissions"); }, 5));
  EXPECT_TRUE(game.tap("UI/Task_7DaysMissions", "Day8"));
  // The donation data is absent until the server has answered for this tab, and the chests need
  // it.
  ASSERT_TRUE(game.until([] { return bool(Event_Data(kType).donation); }, 5));
  EXPECT_TRUE(game.tap("UI/Task_7DaysMissions", "Chests"));
  EXPECT_TRUE(game.tap("UI/Task_7DaysAward", "Claim"));
  EXPECT_TRUE(game.until([] { return UI_HasPageLayer("UI/UI_Reward_Item_Show"); }, 5));
  EXPECT_EQ(Event_Data(kType).donation->list(0).status(), AWARD_RECEIVED);
}

// Covers festival events that reward tasks, steps of progress or both. One item stands for each
// kind of reward, so the first event appears twice, once for each item.
TEST(Events, UnclaimedFestivalRewardsArriveByLetter) {
  constexpr int kOfTasks = 4001, kOfSteps = 202;
  for (const auto& [type, award] : {std::pair{SOLO_EVENT_CHRISTMAS_SEVEN_DAY, kOfTasks},
                                    {SOLO_EVENT_CHRISTMAS_SEVEN_DAY, kOfSteps},
                                    {SOLO_EVENT_DONATE, kOfSteps},
                                    {SOLO_EVENT_GUERBANG_2020, kOfSteps},
                                    {SOLO_EVENT_ALLIANCE_FEAST, kOfSteps}}) {
    SCOPED_TRACE(Event_GetNameByType(type));
    // A new game for each case keeps the letters and the clock of one event away from the next.
    Explorer game;
    ASSERT_TRUE(game.enterCity());
    const std::string title = Event_GetNameByType(type);
    game.server.sessions().front()->Did({practice::Deed::Build, 20});
    // Nothing may have been sent before the end. The lookup gives 0 if there is no letter yet.
    ASSERT_EQ(game.Letters()[title][award], 0);
    zgame::Clock_Set(Event_Times(*Event_GetSimpleEventInfo(type)).closes + 1000);
    game.run(2);
    EXPECT_GT(game.Letters()[title][award], 0);
  }
}

// Daily quests end at midnight although their event continues. Their rewards move from the list of
// quests into a letter, with the same items and amounts.
TEST(Events, UnclaimedDailyRewardsArriveByLetter) {
  constexpr int64_t kDay = 24 * 3600 * 1000LL;
  Explorer game;
  ASSERT_TRUE(game.enterCity());
  // Read before midnight, because the finished quests are gone afterwards.
  const std::map<int, int64_t> earned = Unclaimed(SOLO_GOLDEN_AGE);
  ASSERT_FALSE(earned.empty());
  zgame::Clock_Set((zgame::DeviceTime() / kDay + 1) * kDay + 1000);
  game.run(2);
  EXPECT_EQ(Unclaimed(SOLO_GOLDEN_AGE).size(), 0u);
  EXPECT_EQ(game.Letters()[Event_GetNameByType(SOLO_GOLDEN_AGE)], earned);
}

// Signing in counts only if the game has asked for the event. The quests exist on the server here,
// but the player never opens them, so the end of the event must not produce a letter.
TEST(Events, OfflinePlayersGetNoSignInRewards) {
  Explorer game;
  ASSERT_TRUE(game.enterCity());
  // Creates the quests without sending them to the game.
  practice::QuestsOf(*game.server.sessions().front(), SOLO_EVENT_FESTIVAL_1);
  // Passes the end, where rewards that were earned but not claimed would be sent.
  zgame::Clock_Set(Event_Times(*Event_GetSimpleEventInfo(SOLO_EVENT_FESTIVAL_1)).closes + 1000);
  game.run(2);
  EXPECT_FALSE(game.Letters().contains(Event_GetNameByType(SOLO_EVENT_FESTIVAL_1)));
}

// Compares the offers in the game's data with the prices of the shop. The stated original price
// must be what the items really cost there, and the discount price must be lower.
TEST(Events, OffersForNewPlayersAreCheaperThanTheShop) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  int offers = 0;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileNewbieTask); ++i) {
    const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileNewbieTask, i);
    // Rows without a discount price are ordinary tasks, not offers.
    if (!row.GetInt("DiscountPrice")) continue;
    // Adds the amount times the price for each item. Two items at 50 and one at 30 make 130, so
    // the original price must be 130 and the discount price at most 129.
    int64_t inShop = 0;
    for (const ItemCount& item : GetItemList(row.GetChar("AwardItem")))
      inShop += item.count * CommUIFunc_GetShopPrice(item.id);
    EXPECT_EQ(row.GetInt("OriginalPrice"), inShop) << row.GetInt("ID");
    EXPECT_LT(row.GetInt("DiscountPrice"), inShop) << row.GetInt("ID");
    ++offers;
  }
  // If no row had a discount price, the loop would check nothing and the test would still pass.
  EXPECT_GT(offers, 0);
}

// The store is useful only if players can obtain what it asks for. After two defeated monsters, at
// least one exchange must be possible for each entry.
TEST(Events, MonstersOfTheDragonWarDropItemsForItsStore) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  Event_GotoByType(SOLO_EVENT_DRAGON_EXCHANGE);
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/Event_exchange"); }, 5));
  practice::Session& session = *game.server.sessions().front();
  // The city moves to the server of the Dragon War first, so that the monsters are defeated there
  // and not at home.
  practice::MoveCity(session, practice::kDragonServer, {300, 300});
  session.Did({practice::Deed::DefeatMonster, 2, 1});
  game.run(1);
  for (const protocol::ExchangeDetail& entry : Event_Data(SOLO_EVENT_DRAGON_EXCHANGE).store->list())
    EXPECT_GT(Exchange_Most(entry), 0) << entry.itemsreq(0).id();
}

// Three monsters meet a collection with room for two runes. The first two fill it, and the third
// gives dust instead, so nothing is lost when the collection is full.
TEST(Events, RuneEventGivesARuneOrDustPerMonster) {
  constexpr int kDust = 20501;
  Online game;
  ASSERT_TRUE(game.enterCity());
  practice::Session& session = *game.server.sessions().front();
  protocol::RuneList& runes = practice::GearOf(session).runes;
  const int before = runes.list_size(), dust = session.role->ItemAmount(kDust);
  // The limit depends on the runes that the player already has, which keeps exactly two places
  // free whatever the role starts with.
  runes.set_cap(before + 2);
  session.Did({practice::Deed::DefeatMonster, 3, 1});
  EXPECT_EQ(runes.list_size(), before + 2);
  EXPECT_EQ(session.role->ItemAmount(kDust), dust + 1);
}

// The god lord pays for a skill that opens a market in the kingdom for one hour.
TEST(Events, GodLordsMarketIsOpenWhileTheSkillLasts) {
  constexpr int kMarket = SOLO_EVENT_GOD_SKILL_SHOP;
  Online game;
  game.server.world.hasAllEvents = false;
  ASSERT_TRUE(game.enterCity());
  practice::Session& session = *game.server.sessions().front();
  // Makes the player the god lord of the home kingdom, and the diamonds pay for the skill. Both
  // must be in place before the request.
  practice::HomeKingdom(session).city.mutable_simple()->set_godid(session.role->user.id());
  practice::GiveResource(session, RES_DIAMOND, 10'000);
  // Asks the server for a new list each time, because the game's stored list may be older than the
  // skill's start or end.
  const auto isOpen = [&] {
    Packet_Cmd(EVENT_LIST_REQ);
    game.run(1);
    return Event_HasEventByType(kMarket);
  };
  // The market must be absent at first, or the later check would prove nothing about the skill.
  EXPECT_FALSE(isOpen());
  protocol::MonumentSkillRelease power;
  power.set_skillid(PRESIDENT_SKILL_BUFF_GODLORD_SHOP);
  Packet_Full(GOD_RELEASE_SKILL_REQ, power);
  game.run(1);
  EXPECT_TRUE(isOpen());
  const int64_t closes = Event_Times(*Event_GetSimpleEventInfo(kMarket)).closes;
  // One hour in milliseconds. The tolerance of ten seconds covers the time that the game has run
  // since the skill began.
  EXPECT_NEAR(closes - zgame::DeviceTime(), 3600 * 1000, 10'000);
  zgame::Clock_Set(closes + 1000);
  EXPECT_FALSE(isOpen());
}
