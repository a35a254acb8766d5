/*
 * Checks the divination page, where places run, wait, finish or stay free according to the
 * server's messages. The tests deliver places, open the page and tap its controls, then compare
 * the requests with the state of the places. A list of all places replaces the known state, while
 * a change message updates a single place.
 */
#include "Constellation/Summon.h"

#include "Cinematic/Guide.h"
#include "Enum/Cmd.h"
#include "Enum/Constellation.h"
#include "Enum/Guide.h"
#include "Enum/Progress.h"
#include "UISystem/UI.h"
#include "core/Waiting.h"
#include "host/Clock.h"
#include "host/ProgManager.h"
#include "host/Screen.h"
#include "protobuf/gear3.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Hero_Star_summon";

// The times are in milliseconds around the current server time: 150 seconds have passed and 450
// remain of 600.
protocol::StarEquipProg Place(int index, int status, int set = 1) {
  protocol::StarEquipProg place;
  place.set_index(index);
  place.set_status(status);
  place.set_settype(set);
  place.set_starttime(zgame::ServerTime() - 150'000);
  place.set_endtime(zgame::ServerTime() + 450'000);
  place.set_confid(7);
  return place;
}
void DeliverPlaces(Game& game, const std::vector<protocol::StarEquipProg>& places) {
  protocol::StarEquipProgNtf all;
  for (const auto& place : places) *all.add_list() = place;
  game.deliver(STAR_EQUIP_PROG_NTF, all);
}
// Looks the control up again on each call, so a test needs no node from before a delivery.
Node At(int place, const char* part) {
  return UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kPage), "Place" + std::to_string(place)), part);
}
}  // namespace

TEST(Divination, TakesTheFirstFreePlace) {
  City game({{MainCity_Type_BathHouse, 11}});
  // Place 3 is missing from the list and is therefore the free one.
  DeliverPlaces(game, {Place(1, STAR_PROG_ENUM_STATUS_RUNNING), Place(2, STAR_PROG_ENUM_STATUS_WAITING),
                       Place(4, STAR_PROG_ENUM_STATUS_FIN)});
  EXPECT_TRUE(Constellation_IsShowBathHouseFloat());
  EXPECT_TRUE(GetProgManager().GetProgData(enProgType_Constellation, 0));
  Constellation_OpenSummonPage();
  // The end time lies 450'000 ms ahead, and the page counts in seconds.
  EXPECT_EQ(TextBMFont(At(1, "TimeLeft")).getRemainTime(), 450);
  const Node sets = UI_GetPageLayerByName(kPage);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(sets, "Set2")));
  const auto request = game.sent<protocol::StarEquipProgReq>(STAR_EQUIP_PROG_REQ);
  EXPECT_EQ(request.index(), 3);
  EXPECT_EQ(request.settype(), 2);
  protocol::StarEquipProgChgNtf change;
  *change.mutable_prog() = Place(3, STAR_PROG_ENUM_STATUS_WAITING, 2);
  game.deliver(STAR_EQUIP_PROG_CHG_NTF, change);

  game.forgetSent();
  // The finished place 4 still counts as in use until its result is taken, so this tap finds no
  // place.
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(sets, "Set3")));
  EXPECT_FALSE(game.wasSent(STAR_EQUIP_PROG_REQ)) << "all places are in use";
  ASSERT_TRUE(zgame::Screen_Tap(At(4, "Take")));
  EXPECT_EQ(game.sent<protocol::StarEquipProgReq>(STAR_EQUIP_PROG_REQ).optype(), STAR_PROG_OPTYPE_GET);
}

TEST(Divination, ConfirmingTooLateDoesNotStopAFinishedDivination) {
  City game({{MainCity_Type_BathHouse, 11}});
  DeliverPlaces(game, {Place(1, STAR_PROG_ENUM_STATUS_RUNNING)});
  Constellation_OpenSummonPage();
  // The tap asks for a confirmation first. The place finishes while that message box is open.
  ASSERT_TRUE(zgame::Screen_Tap(At(1, "Stop")));
  DeliverPlaces(game, {Place(1, STAR_PROG_ENUM_STATUS_FIN)});  // such as after a reconnect
  EXPECT_TRUE(At(1, "Take").isVisible());
  EXPECT_TRUE(Cinematic_Guide_CheckCinematicEventFinished(Cinematic_WaitingEvent_StarSummonEnd));
  // A finished place no longer has progress to show.
  EXPECT_FALSE(GetProgManager().GetProgData(enProgType_Constellation, 0));
  game.run(0.5);
  // The assertion matters here: if the button couldn't be tapped, the absence of a request would
  // prove nothing.
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Right"));
  EXPECT_FALSE(game.wasSent(STAR_EQUIP_PROG_REQ));
}

TEST(Divination, OpensFromBathHouseLevel11) {
  // Each level gets its own city, so no page from the first pass can affect the second.
  for (const int level : {10, 11}) {
    City game({{MainCity_Type_BathHouse, level}});
    Constellation_OpenSummonPage();
    EXPECT_EQ(UI_HasPageLayer(kPage), level == 11);
  }
}
