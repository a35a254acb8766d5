/*
 * Plays through the alliance missions: choosing, submitting or giving up a mission, paying for
 * another one, and claiming chests when the time is over. The Commission fixture announces the
 * event and prepares `info`, which a test may still change before `open` goes to the event and
 * delivers it as the response. Later deliveries act as news that arrives while a page or dialog is
 * open. Most checks compare the request that a tap sends with the mission or chest that was on
 * display.
 */
#include "event/quests/Commission.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Enum/GameConstants.h"
#include "Enum/Task.h"
#include "host/Screen.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Event_union_task", kChests[] = "UI/Event_union_taskaward",
               kResults[] = "UI/Event_union_taskreward";
using Mission = protocol::ProAllianceMission;

Mission MissionOf(int id, int place, int done = 0, int most = 10) {
  Mission mission;
  mission.set_id(id);
  mission.set_pos(place);
  mission.set_curpoint(done);
  mission.set_condition(most);
  return mission;
}

struct Commission : City {
  protocol::AllianceMissionInfo info;

  // A negative `secondsLeft` puts the award time in the past, so `open` leads to the results
  // instead of the missions. The missions are added in falling order of their positions, so the
  // page has to sort them.
  explicit Commission(int64_t secondsLeft = 1000) {
    protocol::EventListInfo events;
    events.set_isloginntf(true);
    events.add_events()->set_type(ALLIANCE_EVENT_MISSION);
    events.mutable_events(0)->set_lasttime(1'000'000'000'000);
    deliver(EVENT_LIST_NTF, events);
    info.set_awardtime(GetCurrServerTime() + secondsLeft * 1000);
    info.set_leftcnt(1);
    info.set_chestlv(2);
    info.set_level(1);
    *info.add_list() = MissionOf(30, 3);
    *info.add_list() = MissionOf(10, 1);
  }
  void open() {
    Event_GotoByType(ALLIANCE_EVENT_MISSION);
    deliver(ALLIANCE_MISSION_ACK, info);
  }
  // Cells stand three to a row with tags from 1, so place 2 is tag 3 of the first row and place 3
  // is tag 1 of the second. Missions fill the cells in order of position without gaps: mission 30
  // at position 3 is in cell 2.
  static Node cell(int place) {  // 0: the player's own mission
    return UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItem(place / 3).getChildByTag(place % 3 + 1);
  }
  static void choose(int place) { EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(cell(place), "Choose"))); }
};
}  // namespace

TEST(Commission, OpensWithTheResponseNotWithANotification) {
  Commission game;
  Event_GotoByType(ALLIANCE_EVENT_MISSION);
  // Type 1 is a notification and type 0 the response. The check comes before each delivery, so the
  // second round proves that the notification opened nothing.
  for (const int type : {1, 0}) {
    EXPECT_FALSE(UI_HasPageLayer(kPage));
    game.info.set_type(type);
    game.deliver(ALLIANCE_MISSION_ACK, game.info);
  }
  EXPECT_TRUE(UI_HasPageLayer(kPage));
}

TEST(Commission, AFinishedMissionIsSubmittedAndCannotBeGivenUp) {
  Commission game;
  *game.info.mutable_receive() = MissionOf(7, 2, 4);
  game.info.mutable_receive()->set_deadline(GetCurrServerTime() + 500'000);
  game.open();
  EXPECT_FALSE(game.tap(kPage, "Act"));
  EXPECT_TRUE(game.tap(kPage, "GiveUp"));
  // The mission goes from 4 to 10 of 10 behind the open dialog, so the confirmation has to test
  // the current state again.
  game.deliver(ALLIANCE_MISSION_UPDATE_NTF, MissionOf(7, 2, 10));
  game.run(0.5);
  EXPECT_TRUE(game.tap("UI/ui_messageBox", "Right"));
  EXPECT_FALSE(game.wasSent(DELETE_OWN_ALLIANCE_MISSION_REQ)) << "the mission was finished while the dialog was open";
  EXPECT_TRUE(game.tap(kPage, "Act"));
  const auto sent = game.sent<protocol::AllianceMissionOperate>(OPERATE_ALLIANCE_MISSION_REQ);
  // The unary plus turns the enumerator into an integer, so that both pairs have the same type.
  EXPECT_EQ(std::pair(sent.optype(), sent.pos()), std::pair(+AM_COMMIT, 2));
}

// While the dialog asks for the payment, another member takes the mission, and a new one appears in its place.
TEST(Commission, PaysOnlyForTheMissionThatWasShown) {
  for (const bool taken : {false, true}) {
    Commission game;
    // No free mission is left, so "Act" asks for a payment before anything is sent.
    game.info.set_leftcnt(0);
    game.open();
    Commission::choose(2);
    EXPECT_TRUE(game.tap(kPage, "Act"));
    if (taken) {
      *game.info.mutable_list(0) = MissionOf(31, 3);
      // Mission 31 has replaced 30 at the same position. The request names only the position, so
      // the page has to compare the IDs before it pays.
      game.info.set_type(1);
      game.deliver(ALLIANCE_MISSION_ACK, game.info);
    }
    game.run(0.5);
    EXPECT_TRUE(game.tap("UI/ui_messageBox", "Right"));
    EXPECT_EQ(game.wasSent(OPERATE_ALLIANCE_MISSION_REQ), !taken);
    if (!taken) EXPECT_EQ(game.sent<protocol::AllianceMissionOperate>(OPERATE_ALLIANCE_MISSION_REQ).pos(), 3);
  }
}

TEST(Commission, RefilledPlacesAreRequestedOncePerSecond) {
  Commission game;
  // The reset time has already passed when the page opens. Even so, no request may be made after
  // 0.9 seconds, and only one after 1.1.
  for (Mission& mission : *game.info.mutable_list()) mission.set_resettime(GetCurrServerTime() - 1);
  game.open();
  game.forgetSent();
  game.run(0.9);
  EXPECT_EQ(game.count(ALLIANCE_MISSION_REQ), 0);
  game.run(0.2);
  EXPECT_EQ(game.count(ALLIANCE_MISSION_REQ), 1);
  EXPECT_TRUE(game.tap(kPage, "Close"));
  // A response that arrives after the page was closed must not open it again.
  game.deliver(ALLIANCE_MISSION_ACK, game.info);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "no request was pending";
}

TEST(Commission, EachChestGivesOneChosenItemOnce) {
  Commission game(-1);
  game.open();
  ASSERT_TRUE(UI_HasPageLayer(kResults)) << "the missions have ended";
  EXPECT_TRUE(EventUnion_HasRedPoint());
  EXPECT_TRUE(game.tap(kResults, "Open"));
  protocol::AMChestList chests;
  for (int number = 1; number <= 3; ++number) {
    protocol::AMChest& chest = *chests.add_list();
    for (int item : {201, 202, 301}) chest.add_items()->set_id(item);
    // The first chest already has a chosen item, so only the second still needs a choice. The
    // third is above the chest level 2 set in the fixture and is neither required nor sent.
    if (number == 1) chest.set_selectitem(2);
  }
  game.deliver(ALLIANCE_MISSION_CHEST_LIST_ACK, chests);
  const auto place = [](int chest, int number) {
    return UI_GetNode(UI_GetListView(UI_GetPageLayerByName(kChests), "List").getItem(chest - 1),
                      "Place" + std::to_string(number));
  };
  game.forgetSent();
  EXPECT_TRUE(game.tap(kChests, "Claim"));
  EXPECT_FALSE(game.wasSent(GET_ALLIANCE_MISSION_CHEST_REQ)) << "no item of the second chest is chosen";
  game.run(3);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(place(2, 3), "Choose")));
  // A second choice in the same chest replaces the first.
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(place(2, 1), "Choose")));
  EXPECT_TRUE(UI_GetNode(place(2, 1), "Chosen").isVisible());
  EXPECT_FALSE(UI_GetNode(place(2, 3), "Chosen").isVisible());
  EXPECT_TRUE(game.tap(kChests, "Claim"));
  const auto claim = game.sent<protocol::GetAMChestReq>(GET_ALLIANCE_MISSION_CHEST_REQ);
  std::string choices;
  for (const protocol::AMChestReq& choice : claim.req())
    choices += std::to_string(choice.level()) + std::to_string(choice.itemid()) + " ";
  EXPECT_EQ(claim.type(), AM_CHEST_RECV);
  // Each part is the chest number followed by the number of the item's place, both from 1: item 2
  // of chest 1 and item 1 of chest 2. Item IDs such as 201 are not sent.
  EXPECT_EQ(choices, "12 21 ");
  game.deliver(GET_ALLIANCE_MISSION_CHEST_ACK, protocol::RepeatedItemInfo());
  EXPECT_FALSE(UI_GetButton(UI_GetPageLayerByName(kChests), "Claim").isEnabled());
  EXPECT_FALSE(EventUnion_HasRedPoint());
}

TEST(Commission, ExcludedPlayersHaveNoRedDot) {
  Commission game(-1);
  // The time is over as in the test above, and this reason alone takes away the red dot and the
  // button.
  game.info.set_reason(AM_LIMIT_PERSON);
  game.open();
  EXPECT_FALSE(EventUnion_HasRedPoint());
  EXPECT_FALSE(game.tap(kResults, "Open"));
}
