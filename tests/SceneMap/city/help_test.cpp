/*
 * Follows alliance help from the button above a building to the counts stored with its queue. A
 * tap sends requests, the server's messages update the list of helps in the account data, and
 * helps for the player's own queues also set the counts that ProgManager_GetAllianceHelpTimes
 * returns. The button depends on the alliance, on a running queue and on whether help was already
 * requested.
 */
#include "Enum/Cmd.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "SceneMap/city/AllianceHelp.h"
#include "SceneMap/city/MainCity.h"
#include "UISystem/Widgets.h"
#include "actor/FloatLayer.h"
#include "host/Clock.h"
#include "host/Screen.h"
#include "protobuf/alliance2.pb.h"
#include "support/City.h"

namespace {
constexpr int kAlliance = 7;
constexpr int64_t kMe = 1001, kAlly = 1002;

// A City whose player joins the alliance only when join is called, so a test can also check the
// time before.
struct Allied : City {
  using City::City;
  void join() {
    GetAccountData().SetPlayerAllianceID(kAlliance);
    GetAccountData().SetPlayerUserID(kMe);
  }
  // Looks up the building at each call, so it still works after the city has been entered again.
  Node helpButton(int type) { return UI_Find(at(type).GetTopFloatLayerNode(), kHelpButton); }
  bool offersHelp(int type) { return at(type).GetTopFloatState(enMainCityTopFloatAllianceHelp); }
};

void StartBuild(int type) {
  AddBuildingProg(City::id(type), zgame::ServerTime(), zgame::ServerTime() + 600'000, false, {}, BSTATUS_UPGRADE);
}
// The argument becomes the id of the research queue: StartResearch(5) belongs to Help(kMe,
// enProgType_Research, 5, 0).
void StartResearch(int type) { AddResearchProg(type, zgame::ServerTime(), zgame::ServerTime() + 600'000, false, 0, 1); }

protocol::AllianceHelpInfo Help(int64_t user, int progType, int progID, int times) {
  protocol::AllianceHelpInfo help;
  help.set_userid(user);
  // The queue id takes the low 16 bits and must stay below 65536, or it would change the type
  // above it.
  help.set_helpid(progType << 16 | progID);
  help.set_progtype(progType);
  help.set_times(times);
  help.set_maxtimes(10);
  return help;
}
}  // namespace

TEST(AllianceHelp, TapRequestsHelpForBuildAndResearch) {
  Allied city({{MainCity_Type_Library, 3, BSTATUS_UPGRADE}});
  StartResearch(5);
  EXPECT_FALSE(city.offersHelp(MainCity_Type_Library)) << "the player has no alliance";
  city.join();
  // The library now has two queues to offer for help: its own upgrade and the research.
  StartBuild(MainCity_Type_Library);
  city.enter();
  ASSERT_TRUE(city.offersHelp(MainCity_Type_Library));

  maincity_SetToCamera(MainCity_Type_Library);
  ASSERT_TRUE(zgame::Screen_Tap(city.helpButton(MainCity_Type_Library)));
  // One tap asks for both queues, so two requests are expected, one of them for the research.
  EXPECT_EQ(city.count(ALLIANCE_HELP_REQ), 2);
  EXPECT_EQ(city.sent<protocol::AllianceHelpReq>(ALLIANCE_HELP_REQ).progtype(), enProgType_Research);
  EXPECT_FALSE(city.offersHelp(MainCity_Type_Library));

  // The button doesn't appear again after the request.
  city.deliver(ALLIANCE_HELP_NTF, Help(kMe, enProgType_Research, 5, 0));
  city.deliver(ALLIANCE_HELP_NTF, Help(kMe, enProgType_Build, City::id(MainCity_Type_Library), 0));
  // Both helps are stored with 0 of 10. The city is entered again to show that a stored help
  // without any helper is enough to hide the button.
  city.enter();
  EXPECT_FALSE(city.offersHelp(MainCity_Type_Library));
}

// A refresh of the library keeps the button for the research. Late help from an ally doesn't start a completed build again.
TEST(AllianceHelp, RefreshKeepsTheButtonAndLateHelpStartsNoBuild) {
  Allied city({{MainCity_Type_Library, 3}, {MainCity_Type_Senate, 3}});
  city.join();
  StartResearch(5);
  // The library itself isn't being upgraded here; the button comes from the research alone.
  ASSERT_TRUE(city.offersHelp(MainCity_Type_Library));
  // After a reconnect, the game refreshes each building like this.
  maincity_refreshCityDisplay(City::id(MainCity_Type_Library), City::place(MainCity_Type_Library), true);
  EXPECT_TRUE(city.offersHelp(MainCity_Type_Library));

  // The senate has no queue at this time. The 4 of 10 must be stored without creating one.
  city.deliver(ALLIANCE_HELP_NTF, Help(kMe, enProgType_Build, City::id(MainCity_Type_Senate), 4));
  city.enter();
  EXPECT_FALSE(city.at(MainCity_Type_Senate).IsInBuildingEffect());
  // StartBuild passes no counts, so the new queue takes up the 4 of 10 that came earlier.
  StartBuild(MainCity_Type_Senate);
  EXPECT_EQ(ProgManager_GetAllianceHelpTimes(enProgType_Build, City::id(MainCity_Type_Senate)), (AllianceHelpTimes{4, 10}));
}

TEST(AllianceHelp, StoresTheHelpsThatTheServerSends) {
  Allied city({{MainCity_Type_Senate, 3, BSTATUS_UPGRADE}});
  city.join();
  const int senate = City::id(MainCity_Type_Senate);
  StartBuild(MainCity_Type_Senate);
  // This help isn't in the list below. If the list were added to the stored helps, there would be
  // three instead of two.
  city.deliver(ALLIANCE_HELP_NTF, Help(kAlly, enProgType_Build, 9, 1));

  protocol::AllianceListHelpInfo list;
  *list.add_helps() = Help(kMe, enProgType_Build, senate, 2);
  *list.add_helps() = Help(kAlly, enProgType_Research, 4, 1);
  city.deliver(ALLIANCE_LIST_HELP_ACK, list);
  EXPECT_EQ(GetAccountData().GetAllianceHelps().size(), 2u) << "the list replaces the stored helps";
  EXPECT_EQ(ProgManager_GetAllianceHelpTimes(enProgType_Build, senate), (AllianceHelpTimes{2, 10}));

  // The update has no field for the type here, so the type must come from the upper bits of the
  // help id.
  protocol::AllianceUpdateHelpNtf update;
  update.set_userid(kMe);
  update.set_helpid(enProgType_Build << 16 | senate);
  update.set_times(3);
  update.set_maxtimes(10);
  city.deliver(ALLIANCE_UPDATE_HELP_NTF, update);
  EXPECT_EQ(ProgManager_GetAllianceHelpTimes(enProgType_Build, senate), (AllianceHelpTimes{3, 10}));

  // Helping everyone removes the ally's entry and keeps the player's own.
  city.deliver(ALLIANCE_OFFER_HELPALL_ACK, protocol::OfferHelpAllAck());
  ASSERT_EQ(GetAccountData().GetAllianceHelps().size(), 1u);
  EXPECT_EQ(GetAccountData().GetAllianceHelps()[0].UserID, kMe);
}
