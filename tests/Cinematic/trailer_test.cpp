/*
 * Checks the trailer on the world map: its script, the zooms, the gestures, the skip button and
 * the staged fights. Trailer enters the trailer state and starts a script that only waits, so the
 * tests can run single commands while a scene is active. Zooms and gestures report their end as
 * events, which a script would wait for, and the tests look up these events after a certain time.
 * Clear_Trailer_Scripts has to remove whatever the trailer left on the screen and on the map.
 */
#include "Cinematic/Trailer.h"

#include "Cinematic/Guide.h"
#include "Cinematic/Skip.h"
#include "Cinematic/TrailerCommands.h"
#include "Cinematic/Waits.h"
#include "Cinematic/WildFight.h"
#include "Enum/Guide.h"
#include "Enum/Login.h"
#include "UISystem/UIManager.h"
#include "host/ActorManger.h"
#include "host/OverallMap.h"
#include "host/ProgManager.h"
#include "host/ZGUtils.h"
#include "host/calls.h"
#include "protobuf/login.pb.h"
#include "support/Map.h"
#include "support/Scenes.h"

using namespace cinematic;
using zgame::CZGUtils::GetOverallMapView;

namespace {
constexpr char kSkip[] = "UI/Beginmap_skip", kGesture[] = "UI/Mask_screen";

// The map of the trailer, with a script that is waiting.
struct Trailer : WorldMap {
  Trailer() {
    GetGameLogicManager().PutInState(enGameState_MapTrailer);
    // No test here opens this page, so the script stays at its first command and doesn't disturb
    // the commands that are run by hand.
    Cinematic_StartScript(MakeScript({WaitingForPageOpen{"UI/Library"}}));
  }
  static bool happened(int event) { return Cinematic_Guide_CheckCinematicEventFinished(event); }
  double zoom() { return map().GetZoom(); }
};
}  // namespace

TEST(Trailer, EndsWhenSkippedAtAnyStepAndByItself) {
  Script trailer;
  {
    Game game(enGameState_MapTrailer);
    // Without its scripts the trailer can't start and must say so.
    EXPECT_FALSE(Run_Trailer_Start());
    Init_Trailer_Scripts();
    trailer = g_script_trailer_startMoveCamera;
    // A second call must keep the existing script. The comparison is about the same object, not
    // about equal content.
    Init_Trailer_Scripts();
    EXPECT_EQ(g_script_trailer_startMoveCamera, trailer);
    EXPECT_TRUE(Run_Trailer_Start());
  }
  ExpectSceneEnds(enGameState_MapTrailer, trailer, Cinematic_Trailer_SetIsSkipCinematic);
}

TEST(Trailer, ZoomsOutToTheWorldAndBackToTheCity) {
  Trailer game;
  ASSERT_TRUE(ZoomInToMiniOverView{}.Run());
  // The zoom is still under way after 1.5 seconds and has reported its end after 2.5.
  game.run(1.5);
  EXPECT_FALSE(game.happened(Cinematic_WaitingEvent_AutoZoomOver));
  game.run(1);
  EXPECT_TRUE(game.happened(Cinematic_WaitingEvent_AutoZoomOver));
  // Works on the overview that the zoom has opened, so the order of these steps matters.
  ASSERT_TRUE(OverViewFocusPlayer{}.Run());
  game.run(1.1);
  EXPECT_TRUE(game.happened(Cinematic_WaitingEvent_OverallViewFocusPlayer));
  ASSERT_TRUE(game.tap("Host/overall_map", "City"));
  EXPECT_TRUE(game.happened(Cinematic_WaitingEvent_OverallViewTouch));

  // Moves the camera elsewhere first, so the way back doesn't start where the zoom out began.
  game.map().SetToCamera(50, 60, false);
  ASSERT_TRUE(ZoomToNormalWildMapView{}.Run());
  game.run(1);
  EXPECT_TRUE(game.happened(Cinematic_WaitingEvent_AutoZoomToNormalOver));
  // The overview must be gone and the scale must match exactly, because the game continues with
  // this view.
  EXPECT_FALSE(GetOverallMapView().GetScrollViewWidget());
  EXPECT_EQ(game.zoom(), TRAILER_CAMERZOOM_4_TO_NORMAL_SCALE);
}

// If a zoom didn't report its end, the scene would wait for the timeout.
TEST(Trailer, ZoomsEndEvenIfAMapIsMissing) {
  Trailer game;
  ZoomInToMiniOverView{}.Run();
  // The first zoom isn't over after 1.1 seconds, since it needs more than 1.5. The overview
  // therefore opens in the middle of it.
  game.run(1.1);
  GetOverallMapView().Show();
  ZoomToNormalWildMapView{}.Run();
  // Replaces the world map while the zoom back is running, and then starts that zoom once more.
  // Its end must still be reported.
  GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_City);
  GetOverallMapView().Show();
  ZoomToNormalWildMapView{}.Run();
  game.run(1);
  EXPECT_TRUE(game.happened(Cinematic_WaitingEvent_AutoZoomToNormalOver));
  EXPECT_FALSE(ZoomInToMiniOverView{}.Run()) << "the current map isn't the world map";
}

TEST(Trailer, EachGestureHasItsOwnTimeout) {
  Trailer game;
  constexpr int kPinch = Cinematic_WaitingEvent_TriggerMultiTouch, kTouch = Cinematic_WaitingEvent_OverallViewTouch;
  ShowGestureMaskPage{GESTURE_MASK_PAGE_FOR_ZOOM, kPinch, 4}.Run();
  game.run(3);
  // A pinch is ignored while multi-touch is off, and it finishes the event once it is on again.
  EnableTouchEventDispatcher{.multiTouch = false}.Run();
  EXPECT_FALSE(zgame::Screen_Pinch());
  EnableTouchEventDispatcher{.multiTouch = true}.Run();
  EXPECT_TRUE(zgame::Screen_Pinch());
  EXPECT_TRUE(game.happened(kPinch));
  CloseGestureMaskPage{}.Run();
  EXPECT_FALSE(UI_HasPageLayer(kGesture));

  // The first gesture had 4 seconds, of which 3 have passed. If its timer went on, it would run
  // out 1 second from here, and the check at 2.9 seconds would fail. The new limit of 3 seconds is
  // over at 3.1.
  ShowGestureMaskPage{GESTURE_MASK_PAGE_FOR_CLICK, kTouch, 3}.Run();
  game.run(2.9);
  EXPECT_FALSE(game.happened(kTouch)) << "the timeout of the first gesture must not count";
  game.run(0.2);
  EXPECT_TRUE(game.happened(kTouch));
}

TEST(Trailer, CannotBeSkippedWhereNewPlayersMustSeeIt) {
  // If the server wants the trailer to be seen, a tap on the skip button has no effect. Otherwise
  // it skips the trailer.
  for (const bool wanted : {true, false}) {
    Trailer game;
    protocol::ClientSwitchNtf switches;
    switches.add_switchinfo()->set_switchkey(CLIENT_SWITCH_USE_SLG_TRAILER_BEGIN);
    switches.mutable_switchinfo(0)->set_switchvalue(wanted ? CLIENT_SWITCH_VALUE_OPEN : CLIENT_SWITCH_VALUE_CLOSE);
    game.deliver(SYNC_CLIENT_SWITCH_NTF, switches);
    ShowTrailerSkip{}.Run();
    EXPECT_FALSE(zgame::Screen_IsAtHand(zgame::Screen_GetMapNode())) << "touches on the map would stop the camera";
    // The skip page holds back touches on the map, but a dialog that opens later must remain
    // usable.
    const Page lost = UI_CreatePageLayerByFileName("UI/ui_messageBoxHyperlink");
    UI_GetNode(lost, "Right").setVisible(true);
    EXPECT_TRUE(zgame::Screen_CanTap(UI_GetNode(lost, "Right"))) << "the player must be able to answer dialogs";
    UI_ClosePageLayerByName("UI/ui_messageBoxHyperlink");
    EXPECT_EQ(game.tap(kSkip, "Skip"), !wanted);
    EXPECT_EQ(Cinematic_Trailer_IsSkipCinematic(), !wanted);
    // Gives the touches back to the map while the skip page stays open.
    SetTrailerSkipPenetrate{.block = false}.Run();
    EXPECT_TRUE(zgame::Screen_IsAtHand(zgame::Screen_GetMapNode()));
    Clear_Trailer_Scripts();
    EXPECT_FALSE(UI_HasPageLayer(kSkip)) << "the page would cover the login and other pages";
  }
}

TEST(WildFight, StaysOnTheMapUntilTheTrailerEnds) {
  Trailer game;
  Script_FightAtWildMap_StartWildFirstFight();
  const auto field = [](int march, const char* name) {
    return GetProgManager().GetOtherMarchProgObj(march).GetSubParam().GetInt64(name);
  };
  // No frame runs between the staging and this line, so both see the same time.
  const int64_t staged = zgame::ServerTime();
  for (const int march : {2, 4, 5, 6, 15, 16, 101, 102}) EXPECT_TRUE(GetActorManager().FindArmyByUniID(march)) << march;
  // At the start, 600'000 of 660'000 units have passed, so the march is about 91 % complete and
  // arrives soon.
  EXPECT_EQ(field(2, "ProgStart"), staged - 600'000);
  EXPECT_EQ(field(2, "ProgEnd"), staged + 60'000);
  EXPECT_EQ(GetProgManager().GetOtherMarchProgObj(101).GetSubParam().GetInt("HeroID"), 3);
  EXPECT_EQ(field(101, "UserID"), WorldMap::kMe) << "the march belongs to the player but isn't in the player's queue";
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_March), 0);
  for (const int army : {201, 202}) EXPECT_TRUE(GetActorManager().FindArmyByUniID(army).GetFightData()) << army;

  // Kept for a comparison: staging again must reuse the running fight instead of creating another.
  const zgame::CFightData fight = GetActorManager().FindArmyByUniID(201).GetFightData();
  game.run(5);
  // The second call moves the times of the march forward but adds nothing twice, so the list still
  // has one hero.
  Script_FightAtWildMap_StartWildFirstFight();
  EXPECT_EQ(field(2, "ProgEnd"), zgame::ServerTime() + 60'000);
  EXPECT_EQ(GetProgManager().GetOtherMarchProgObj(101).GetHeroList().size(), 1u);
  EXPECT_EQ(GetActorManager().FindArmyByUniID(201).GetFightData(), fight);
  // The fight exists only on the client, so no report may be requested from the server.
  EXPECT_EQ(game.count(FIGHT_REPORT_REQ), 0);

  Clear_Trailer_Scripts();
  EXPECT_FALSE(GetProgManager().GetOtherMarchProgObj(2));
}
