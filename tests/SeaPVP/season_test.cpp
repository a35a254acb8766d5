/*
 * Plays the server's side of the sea PVP event against the pages: messages go in through deliver,
 * taps and keys act on the pages, and the requests that come out are checked. The fixture
 * announces a running event, then the page tests hand over rounds with tell and may alter one with
 * change. Time decides much of the outcome, because a round's start determines which action it
 * offers, so rounds are built from their age relative to the server time.
 */
#include "SeaPVP/Season.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/MainCity.h"
#include "Enum/March.h"
#include "Enum/SeaPVP.h"
#include "SeaPVP/RoundPage.h"
#include "UISystem/UI.h"
#include "event/Event.h"
#include "host/AccountData.h"
#include "host/Clock.h"
#include "host/Screen.h"
#include "outside/SendPage.h"
#include "protobuf/common.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/march3.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Event_SeaPVP_RoundOpt", kSchedule[] = "UI/Event_SeaPVP_Schedule",
               kDialog[] = "UI/ui_messageBox";
constexpr int64_t kMe = 7, kMinute = 60'000;

// The start lies age milliseconds before the current server time, so a negative age means a round
// still to come: -kMinute starts in one minute. A queue of 1 means the player is waiting in the
// queue, and 2 lets the player enter without a sign-up. The rank equals the fixture's, because an
// update for another rank is ignored.
protocol::SeaPvPSceneList Round(int id, int state, int64_t age, bool signedUp = false, int queue = 0) {
  protocol::SeaPvPSceneList round;
  round.set_sceneid(id);
  round.set_opentag(state);
  round.set_starttime(zgame::ServerTime() - age);
  round.set_issignup(signedUp);
  round.set_optype(queue);
  round.set_rank(2);
  return round;
}

// The player has 900 troops but the event admits at most 500, so a march shows whether the limit
// is applied. The event began a minute ago and lasts 100 minutes, which keeps it running in a test
// that lets two minutes pass.
struct Season : City {
  protocol::SeaPvPBattleEventInfo season;

  Season() : City({{MainCity_Type_Senate, 21}}) {
    GetAccountData().SetPlayerUserID(kMe);
    GetAccountData().GetTroopInfo().AddCityTroops(1, 900);
    protocol::EventListInfo list;
    protocol::SimpleEventInfo& event = *list.add_events();
    event.set_id(5);
    event.set_type(SERVER_EVENT_SEA_PVP);
    event.set_bigtype(SERVER_EVENT);
    event.set_begintime(zgame::ServerTime() - kMinute);
    event.set_lasttime(100 * kMinute);
    deliver(EVENT_LIST_NTF, list);
    season.set_userid(kMe);
    season.set_rank(2);
    season.set_mintotalarmy(100);
    season.set_maxtotalarmy(500);
  }
  void tell(std::initializer_list<protocol::SeaPvPSceneList> rounds) {
    // The message is kept between calls, so without this a second call would add its rounds to the
    // earlier ones.
    season.clear_scenelist();
    for (const auto& round : rounds) *season.add_scenelist() = round;
    deliver(SEA_PVP_BATTLE_EVENT_ACK, season);
  }
  // A user of 0 stands for a message to all players, which can't carry this player's own sign-up
  // or queue state.
  void change(const protocol::SeaPvPSceneList& round, int64_t user = kMe) {
    protocol::SeaPvPBattleSceneInfo news;
    news.set_userid(user);
    *news.mutable_sceneinfo() = round;
    deliver(SEA_PVP_BATTLE_EVENT_UPDATE_NTF, news);
  }
  static std::string action() { return UI_GetButton(UI_GetPageLayerByName(kPage), "Act").getTitleText(); }
};
}  // namespace

TEST(SeaSeason, RoundOffersActionsByTimeAndSignUp) {
  using enum RoundWay::Way;
  constexpr int kWaits = SEA_PVP_BATTLE_STATUS_WAITING, kRuns = SEA_PVP_BATTLE_STATUS_FIGHTING;
  // The pairs around each limit fix which side it belongs to. A signed-up player may enter up to
  // and including two minutes after the start, but joining the queue ends just before two minutes,
  // and entering from the queue just before three. These exact limits hold only if the clock
  // stands still between building the round and judging it.
  const struct {
    int state;
    int64_t age;
    bool signedUp;
    int queue;
    RoundWay::Way way;
  } kCases[] = {{kWaits, -kMinute, false, 0, SignUp},      {kWaits, -kMinute, true, 0, SignedUp},
                {kRuns, 2 * kMinute, true, 0, Enter},      {kRuns, 2 * kMinute + 1, true, 0, TooLate},
                {kRuns, 2 * kMinute - 1, false, 0, Queue}, {kRuns, 2 * kMinute, false, 0, TooLate},
                {kRuns, 9 * kMinute, false, 1, Queued},    {kRuns, 3 * kMinute - 1, false, 2, Enter},
                {kRuns, 3 * kMinute, false, 2, TooLate},   {SEA_PVP_BATTLE_STATUS_END, 0, true, 2, Over}};
  Game game;
  for (const auto& test : kCases)
    EXPECT_EQ(WayInto(Round(1, test.state, test.age, test.signedUp, test.queue)).way, test.way)
        << test.state << " " << test.age << " " << test.queue;
}

// At first the player's place in the queue is unknown, as after a login.
TEST(SeaSeason, RoundPageLeadsFromQueueToBattle) {
  Season game;
  // The round has just started and the player hasn't signed up, so the button offers the queue.
  game.tell({Round(3, SEA_PVP_BATTLE_STATUS_FIGHTING, 0)});
  Event_SeaPVP_OpenEnterFightFieldPage(3);
  EXPECT_TRUE(game.tap(kPage, "Act"));
  const auto queues = game.sent<protocol::UserSignUpReq>(SEA_PVP_BATTLE_USER_SIGN_UP_REQ);
  EXPECT_EQ(std::pair(queues.optype(), queues.sceneid()), std::pair(2, 3));
  game.change(Round(3, SEA_PVP_BATTLE_STATUS_FIGHTING, 0, false, 1));
  EXPECT_EQ(game.action(), GetGameTextChar("LC_EVENT_Cance_Queue"));

  protocol::UserSignUpInfo place;
  place.set_optype(2);
  place.set_currank(4);
  place.set_isupdate(true);
  game.deliver(SEA_PVP_BATTLE_USER_SIGN_UP_ACK, place);
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_TRUE(UI_HasPageLayer(kPage)) << "closing the page would lose the place in the queue";
  game.run(0.5);
  EXPECT_TRUE(game.tap(kDialog, "Left")) << "the back key only asks whether to quit the game";

  // This round began a minute ago and entry from the queue ends at three minutes, so 120 seconds
  // remain. The two half-second runs and the 121 seconds below add up to 122, which passes the
  // limit.
  game.change(Round(3, SEA_PVP_BATTLE_STATUS_FIGHTING, kMinute, false, 2));
  EXPECT_TRUE(game.tap(kPage, "Act"));
  game.run(0.5);
  EXPECT_TRUE(game.tap(kDialog, "Right"));
  game.run(0.5);
  EXPECT_TRUE(game.tap("UI/Soldier_SendNew", "QuickTroops"));
  EXPECT_TRUE(game.tap("UI/Soldier_SendNew", "Send"));
  const auto march = game.sent<protocol::MarchReqInfo>(MARCH_REQ);
  EXPECT_EQ(march.sendtype(), kSendTypes + SEND_TYPE_GOTO_SEAPVP);
  // Quick selection stops at the event's maximum of 500, although 900 troops are at home.
  EXPECT_EQ(march.troops(0).armycount(), 500);

  game.run(121);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "the time to enter is over";
}

TEST(SeaSeason, UpdateForAllPlayersKeepsThePlayersOwnValues) {
  Season game;
  game.tell(
      {Round(3, SEA_PVP_BATTLE_STATUS_WAITING, -kMinute, true), Round(4, SEA_PVP_BATTLE_STATUS_WAITING, -2 * kMinute)});
  // This copy says that the player isn't signed up. Since it goes to all players, only shared
  // values such as the number of users may be taken from it.
  protocol::SeaPvPSceneList round = Round(3, SEA_PVP_BATTLE_STATUS_FIGHTING, 0);
  round.set_usernums(6);
  game.change(round, 0);
  EXPECT_EQ(Event_SeaPVP_GetRound(3).usernums(), 6);
  EXPECT_TRUE(Event_SeaPVP_GetRound(3).issignup());
  EXPECT_TRUE(Event_SeaPVP_IsSignedOneRound());
  round.set_rank(3);
  round.set_usernums(8);
  game.change(round, 0);
  EXPECT_EQ(Event_SeaPVP_GetRound(3).usernums(), 6) << "the round is held for another rank";

  game.season.clear_scenelist();
  // Marks the list as an addition: round 2 joins rounds 3 and 4 instead of replacing them. It
  // started five minutes ago, round 3 just now, and round 4 is two minutes away, which gives the
  // expected order.
  game.season.set_isupdate(1);
  game.season.set_rankscore(77);
  *game.season.add_scenelist() = Round(2, SEA_PVP_BATTLE_STATUS_END, 5 * kMinute);
  game.deliver(SEA_PVP_BATTLE_EVENT_ACK, game.season);
  ASSERT_EQ(Event_SeaPVP_GetMsg()->scenelist_size(), 3);
  EXPECT_EQ(Event_SeaPVP_GetMsg()->scenelist(0).sceneid(), 2) << "the earliest first";
  EXPECT_EQ(Event_SeaPVP_GetMsg()->rankscore(), 77);
}

// The server sends changes as long as the page is open. The back key closes it too.
TEST(SeaSeason, TellsTheServerWhileTheScheduleIsOpen) {
  Season game;
  Event_GotoByType(SERVER_EVENT_SEA_PVP);
  EXPECT_EQ(game.sent<protocol::SingleInt64>(SEA_PVP_BATTLE_EVENT_REQ).id(), kMe);
  game.tell(
      {Round(3, SEA_PVP_BATTLE_STATUS_WAITING, -kMinute, true), Round(4, SEA_PVP_BATTLE_STATUS_WAITING, -2 * kMinute)});
  ASSERT_TRUE(UI_HasPageLayer(kSchedule));
  EXPECT_EQ(game.sent<protocol::PairValue>(SET_PAGE_MANAGEMENT_REQ).value(), 1);
  // Places count from 1 within the first row of the list. The row is looked up again at each call,
  // so no node is held from before the page changed.
  const auto go = [&](int place) {
    const Node row = UI_GetListView(UI_GetPageLayerByName(kSchedule), "Rounds").getItem(0);
    return zgame::Screen_Tap(UI_GetNode(UI_GetNode(row, "Round" + std::to_string(place)), "Go"));
  };
  EXPECT_TRUE(go(2));
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "the player has signed up for another round";
  EXPECT_TRUE(go(1));
  EXPECT_TRUE(game.tap(kPage, "Act"));
  zgame::Screen_ReleaseKey(zgame::Key_Back);
  EXPECT_FALSE(UI_HasPageLayer(kSchedule));
  EXPECT_EQ(game.sent<protocol::PairValue>(SET_PAGE_MANAGEMENT_REQ).value(), 2);
}
