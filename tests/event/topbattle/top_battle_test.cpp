/*
 * Plays through three parts of the top battle: the temple fights with their cards and rankings,
 * the titles of a temple, and the football march on the map. War delivers an event list and the
 * details of its temples, with times relative to the current server time, so a test can begin
 * before, during or after a fight. The title tests combine two messages, the player's own titles
 * and the title list of a temple. Football puts soldiers in the city and a ball on the map, then
 * opens the page by touching the ball.
 */
#include "Enum/AccountKey.h"
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/March.h"
#include "Enum/Monster.h"
#include "Enum/Royal.h"
#include "Olympus/TitlePages.h"
#include "core/Session.h"
#include "event/EventPage.h"
#include "event/topbattle/TopWar.h"
#include "outside/Soldier.h"
#include "protobuf/event.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/monument2.pb.h"
#include "protobuf/topbattle3.pb.h"
#include "support/Map.h"

namespace {
constexpr char kStatus[] = "UI/Event_Peakwar_status", kRanks[] = "UI/Event_Peakwar_Rank",
               kKick[] = "UI/TopBattle_Event_KickBall", kTitle[] = "UI/Olympus_JobDetail";
constexpr int kType = SERVER_EVENT_TOP_BATTLE_TEMPLE;

// The times are offsets: {0, 1000} is a fight that has just begun and lasts one second, {-1000, 0}
// is one that ends at this moment. The list of servers may be empty, which hides the temple.
struct Temple {
  int id;
  int64_t begins, ends;  // ms from now
  std::vector<int> servers;
};
// The list of events comes first and the details second, tied together by the type and the id 70.
// The home server decides where the page starts, by comparison with the servers of each temple.
struct War : City {
  War(std::initializer_list<Temple> temples, int home = 12) {
    GetAccountData().SetHomeServerID(home);
    protocol::EventListInfo list;
    list.add_events()->set_type(kType);
    list.mutable_events(0)->set_id(70);
    deliver(EVENT_LIST_NTF, list);
    protocol::ProEventDetailInfo detail;
    detail.mutable_info()->set_type(kType);
    detail.mutable_info()->set_id(70);
    for (const Temple& temple : temples) {
      protocol::EventTopBattleTemple& entry = *detail.mutable_info()->mutable_topbattletempleinfo()->add_info();
      entry.set_templeid(temple.id);
      entry.set_fightbeginms(GetCurrServerTime() + temple.begins);
      entry.set_fightendms(GetCurrServerTime() + temple.ends);
      for (const int server : temple.servers) entry.add_serverlist(server);
    }
    deliver(GET_EVENT_DETAIL_ACK, detail);
  }
  // Cards are found by their tag, which isn't the id of the temple: where temple 2 comes first,
  // its card has the tag 1.
  static Node card(int place) { return UI_GetNode(UI_GetPageLayerByName(kStatus), "Cards").getChildByTag(place); }
  // The entries carry nothing but their rank, from 1 upwards, because the tests only count rows.
  // The type tells the two rankings apart.
  void rank(int type, int lords) {
    protocol::ProEventRankListInfo ranks;
    ranks.set_eventtype(type);
    for (int i = 1; i <= lords; ++i) ranks.add_infos()->set_rank(i);
    deliver(EVENT_RANKLIST_ACK, ranks);
  }
};
}  // namespace

TEST(TopWar, ACardShowsTheStateOfItsTemple) {
  struct Case {
    int64_t begins, ends;
    bool over, counts;
    const char* sign;
  };
  // The cases sit on the edges. The peace sign starts at exactly 300,000 ms before the fight, so
  // one millisecond earlier there is no sign. A begin of 0 already counts as fighting, and an end
  // of 0 already counts as over.
  for (const Case& temple :
       {Case{300'001, 400'000, false, false, ""}, Case{300'000, 400'000, false, true, "ui_sign_peace.png"},
        Case{0, 1000, false, true, "ui_button_attack.png"}, Case{-1000, 0, true, false, ""}}) {
    SCOPED_TRACE(temple.begins);
    War game({{2, temple.begins, temple.ends, {11}}});
    EventPage_Open(kType);
    EXPECT_EQ(UI_GetNode(War::card(1), "Over").isVisible(), temple.over);
    EXPECT_EQ(UI_GetNode(War::card(1), "Sign").isVisible(), temple.counts);
    if (temple.counts) EXPECT_EQ(UI_GetImageView(War::card(1), "Sign").getTexture(), temple.sign);
    // Only the third case lies inside a fight. Its result is 1000, the offset of its end, and the
    // others give 0 before as well as after the fight.
    EXPECT_EQ(Event_TheTopWar_GetCurrentFightTime(), temple.begins == 0 ? 1000 : 0);
  }
}

TEST(TopWar, AnOpenPageRequestsTheWinnersOnceWhenFightsEnd) {
  War game({{2, -9000, 2000, {11}}, {3, -9000, 2000, {12}}});
  EventPage_Open(kType);
  // Opening the page can send requests of its own. Without them, the count below shows only what
  // the end of the fights causes. Both end after 2 seconds, and a single request must do for the
  // two.
  game.forgetSent();
  game.run(3);
  EXPECT_TRUE(UI_GetNode(War::card(1), "Over").isVisible());
  EXPECT_EQ(game.count(GET_EVENT_DETAIL_REQ), 1);
}

TEST(TopWar, StartsAtThePlayersTempleAndSlidesOneByOne) {
  // The home server is 12, which temples 4 and 5 both list, and the first of them is chosen.
  // Without temple 3 the order is 2, 4, 5, so one slide leads from 4 to the last place, where the
  // right arrow has to go.
  War game({{2, 0, 9000, {11}}, {3, 0, 9000, {}}, {4, 0, 9000, {11, 12}}, {5, 0, 9000, {12}}});
  EventPage_Open(kType);
  EXPECT_EQ(Event_TheTopWar_CurrViewTempleID(), 4) << "temple 3 is hidden because no kingdom fights for it";
  ASSERT_TRUE(game.tap(kStatus, "Right"));
  Event_TheTopWar_Sliding(false);
  EXPECT_EQ(Event_TheTopWar_CurrViewTempleID(), 5) << "a slide is ignored while another one runs";
  game.run(0.5);
  EXPECT_FALSE(UI_GetNode(UI_GetPageLayerByName(kStatus), "Right").isVisible());
  UI_ClosePageLayerByName(kStatus);
  // Without the page there is no temple in view, so the result is 0 and not the last id, 5.
  EXPECT_EQ(Event_TheTopWar_CurrViewTempleID(), 0);
}

TEST(TopWar, RanksShowAfterTheFightWhenBothRankingsHaveArrived) {
  for (const bool over : {false, true}) {
    // The fight began 9 seconds ago in both rounds. It ends either now, which counts as over, or
    // in 9 seconds.
    War game({{2, -9000, over ? 0 : 9000, {12, 11}}});
    EventPage_Open(kType);
    ASSERT_TRUE(game.tap(kStatus, "Ranks"));
    // Server 12 is both the player's home and the first entry of this temple.
    EXPECT_EQ(game.sent<protocol::EventRankListReqInfo>(EVENT_RANKLIST_REQ).reqseverid(), 12);
    game.rank(kType, 2);
    EXPECT_FALSE(UI_HasPageLayer(kRanks));
    game.rank(SOLO_EVENT_DEAD_TROOPS, 3);
    const Page page = UI_GetPageLayerByName(kRanks);
    // Two lords and the title row make 3 items here, and three lords make 4 on the second tab.
    // While the fight runs, the rankings are left out and only the title row remains.
    EXPECT_EQ(UI_GetListView(page, "First").getItemsCount(), over ? 3 : 1);  // includes the row with the column titles
    EXPECT_EQ(UI_GetNode(page, "Empty").isVisible(), !over);
    ASSERT_TRUE(game.tap(kRanks, "Tab2"));
    EXPECT_EQ(UI_GetListView(page, "Second").getItemsCount(), over ? 4 : 1);
    game.rank(SOLO_EVENT_DEAD_TROOPS, 9);  // the ranking of another temple
    EXPECT_EQ(UI_GetListView(page, "Second").getItemsCount(), over ? 4 : 1);
  }
}

// The account data says which title the player has, but not at which temple. The list can belong to another temple.
TEST(TempleTitles, OnlyTheLordAndTheAgentOfTheTempleCanDismiss) {
  // own is the title in the account data, lord and agent are the users who hold 51 and 52 in the
  // list, and title is the one whose page opens. The local player is user 1.
  struct Case {
    int own, lord, agent, title;
    bool may;
  };
  // In the second case the account holds 51, but the list names user 3 as lord, so it belongs to
  // another temple and the button stays hidden. As agent, the player may dismiss 53 but not the
  // title 52 itself.
  for (const Case& one :
       {Case{51, 1, 2, 52, true}, Case{51, 3, 2, 53, false}, Case{52, 2, 1, 53, true}, Case{52, 2, 1, 52, false}}) {
    SCOPED_TRACE(std::to_string(one.own) + " " + std::to_string(one.title));
    City game;
    GetAccountData().SetInt64Param(Account::ID, 1);
    protocol::SyncTopBattleMineTitleNtf own;
    own.add_titleid(one.own);
    game.deliver(SYNC_TOP_BATTLE_MINE_TITLE_NTF, own);
    protocol::TopBattleOverloardTitleAck titles;
    for (const auto& [title, user] : {std::pair{51, one.lord}, {52, one.agent}, {53, 9}}) {
      titles.add_titlelist()->set_titleid(title);
      titles.mutable_titlelist(titles.titlelist_size() - 1)->set_userid(user);
    }
    game.deliver(TOP_BATTLE_GET_OVERLOARD_TITLE_ACK, titles);
    Olympus_Job_OpenJobDetail(one.title);
    EXPECT_EQ(UI_GetNode(UI_GetPageLayerByName(kTitle), "Dismiss").isVisible(), one.may);
  }
}

TEST(TempleTitles, TheLordGivesATitleToTheChosenPlayer) {
  City game;
  GetAccountData().SetInt64Param(Account::ID, 1);
  protocol::SyncTopBattleMineTitleNtf own;
  own.add_titleid(51);
  game.deliver(SYNC_TOP_BATTLE_MINE_TITLE_NTF, own);
  protocol::TopBattleOverloardTitleAck titles;
  titles.add_titlelist()->set_titleid(51);
  titles.mutable_titlelist(0)->set_userid(1);
  game.deliver(TOP_BATTLE_GET_OVERLOARD_TITLE_ACK, titles);
  // The second argument is the chosen player, and the page then offers to give the title. The
  // tests above leave it out and get the page of the present holder.
  Olympus_Job_OpenJobDetail(53, 9);
  ASSERT_TRUE(game.tap(kTitle, "Give"));
  const auto request = game.sent<protocol::TopBattleSetOverloardTitleReq>(TOP_BATTLE_SET_TITLE_REQ);
  EXPECT_EQ(request.tileid(), 53);
  EXPECT_EQ(request.targetuid(), 9);
}

namespace {
// The city has 140 soldiers: 50 of type 1, 60 of type 2 and 30 of type 4. The ball is a rebel tile
// that is told apart by its stat, and the touch must open the kick page, which the tests use
// without opening it themselves.
struct Football : WorldMap {
  Football() {
    Util_SetTopBattleServerID(kServer);
    protocol::TroopInfo troops;
    for (const auto& [type, count] : {std::pair{1, 50}, {2, 60}, {4, 30}}) {
      protocol::ProArmyInfo& army = *troops.add_citytroops();
      army.set_armytype(type);
      army.set_armycount(count);
    }
    deliver(TROOP_NTF, troops);
    protocol::ProTile ball = tile(TILE_REBEL, 24, 33);
    ball.mutable_rebel()->set_stat(FOOTBALL_REBEL);
    show({ball});
    EXPECT_TRUE(touch(24, 33));
  }
};
}  // namespace

TEST(Football, SendsEnoughSoldiersInTheChosenDirection) {
  Football game;
  EXPECT_TRUE(game.tap(kKick, "Arrow2"));
  EXPECT_TRUE(game.tap(kKick, "Kick2"));  // there aren't enough soldiers for this kick
  EXPECT_FALSE(game.tap(kKick, "Send"));
  EXPECT_TRUE(game.tap(kKick, "Kick1"));
  EXPECT_TRUE(game.tap(kKick, "Send"));
  const auto march = game.sent<protocol::MarchReqInfo>(MARCH_REQ);
  // The 2 comes from Arrow2. Kick1 was chosen last, so the number of the kick can't be mistaken
  // for the direction.
  EXPECT_EQ(march.param(), 2);
  EXPECT_EQ(march.marchtype(), MARCH_OCCUPY);
  EXPECT_EQ(march.subtype(), OCCUPY_SOCCER);
  EXPECT_TRUE(march.needcheckshield()) << "the server must ask before the player loses the shield";
  std::map<int, int> sent;
  for (const protocol::ProArmyInfo& army : march.troops()) sent[army.armytype()] = army.armycount();
  // This kick sends 100 soldiers. All of type 4 and type 2 make 90, so type 1 adds only 10 of its
  // 50.
  EXPECT_EQ(sent, (std::map<int, int>{{2, 60}, {4, 30}, {1, 10}}));
  EXPECT_FALSE(UI_HasPageLayer(kKick));
}

TEST(Football, AFasterArmyReachesTheBallSooner) {
  Football game;
  const auto time = [](double speed) {
    GetAccountData().SetMarchSpeed(speed);
    return Soldier_SendNew_CalculateTopBattleFootBallMarchTime({1}, GetHome().x + 100, GetHome().y);
  };
  // The way is 100 tiles long and takes 2 per tile without a bonus. A speed of 60 means 60 percent
  // more, and 200 / 1.6 is 125.
  EXPECT_EQ(time(0), 200);
  EXPECT_EQ(time(60), 125);
}

TEST(Football, ThePageClosesWithATipWhenTheBallDisappears) {
  Football game;
  // A tile of type 0 replaces the ball while the page is open. The page has to notice this by
  // itself, as no tap follows.
  game.change(game.tile(0, 24, 33));
  game.run(0.1);
  EXPECT_FALSE(UI_HasPageLayer(kKick));
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
}
