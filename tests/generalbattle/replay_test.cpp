/*
 * Tests the replay of a recorded battle: a request by fight ID, the answer that switches the game
 * to the recorder state, and the way back to where the player was. The fixture builds a short
 * record, and play() delivers it, so the request has to come first. The tests cover a full replay,
 * leaving early, a record without turns and a request during the load of the city.
 */
#include "generalbattle/Replay.h"
#include "Enum/Cmd.h"
#include "Enum/Fight.h"
#include "Enum/Page.h"
#include "outside/MainMenuBar.h"
#include "support/Battle.h"

namespace {
constexpr char kBar[] = "UI/GeneralFightMenuBar", kPause[] = "UI/GeneralFight_Pause", kResult[] = "UI/GeneralFight_Result";

// The hero with the object ID 22 dies in the second turn of the battle, the one with 21 in the sixth.
struct Replay : Battle {
  protocol::RPGTurnFightCinematic record;

  Replay() {
    record.set_fightid(5);
    *record.add_list()->mutable_scence() = scene;
    // Turn 6 is listed before turn 2 on purpose of the checks below: heroes must fall by turn
    // number and not by position in the record.
    for (const auto& [turn, objectID] : {std::pair{6, 21}, {2, 22}}) {
      auto& section = *record.add_list();
      section.set_turn(turn);
      auto& hero = *section.mutable_synchp()->add_herolist();
      hero.set_objectid(objectID);
      hero.set_curhp(0);
    }
    // Index 0 is the scene and index 1 is turn 6, so the result is attached to the entry of turn
    // 2, the last in the list.
    auto& result = *record.mutable_list(2)->mutable_result();
    result.set_result(ATK_WIN);
    result.set_score(2);
  }

  void play() {
    deliver(RPG_TURN_CINEMATIC_ACK, record);
    ASSERT_TRUE(until([] { return state() == enGameState_Recorder; }, 10));
    fight();
  }
};

TEST(Replay, PlaysTheRecordAndReturnsToTheSourcePage) {
  Replay game;
  UI_CreatePageLayerByFileName("UI/Dungeon_NewMonsters");
  bool callbackRan = false;
  gamestate_recordplaystate_ReqFightCinematicBy(5, "UI/Dungeon_NewMonsters", [&] { callbackRan = true; });
  EXPECT_EQ(game.sent<protocol::RPGFightCinematicReq>(RPG_TURN_CINEMATIC_REQ).fightid(), 5);
  EXPECT_FALSE(UI_GetPageLayerByName("UI/Dungeon_NewMonsters").hasSubFlag(EUIWidgetFlag_NotCloseAnyWay))
      << "the page may be closed until the response arrives";
  game.play();
  // Clears the request for the record, so that the loop below sees only what the replay itself
  // sends.
  game.forgetSent();

  EXPECT_FALSE(game.bar().find(BattleBar::kAuto).isVisible());
  EXPECT_FALSE(game.tap(kBar, "Skill1"));
  EXPECT_EQ(game.life(22), 1000);
  ASSERT_TRUE(game.until([&] { return game.life(22) == 0; }, 2)) << "hero 22 falls in the second turn";
  EXPECT_EQ(game.life(21), 1000);
  // Pausing between the second and the sixth turn makes hero 21 the witness: his life stays full
  // as long as no further turns are played.
  ASSERT_TRUE(game.tap(kBar, BattleBar::kPause));
  game.run(4);
  EXPECT_EQ(game.life(21), 1000);
  ASSERT_TRUE(game.tap(kPause, "GoOn"));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kResult); }, 6));
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName(kResult), "NextText").getString(), GetGameTextChar("LC_COMMON_Leave"));
  for (const zgame::Request& request : zgame::SentRequests())
    EXPECT_EQ(request.command, TIME_REQ) << "a replay sends nothing to the server";

  ASSERT_TRUE(game.tap(kResult, "Next"));
  ASSERT_TRUE(game.until([&] { return callbackRan; }, 10));
  EXPECT_TRUE(UI_HasPageLayer("UI/Dungeon_NewMonsters"));
  // Left set, the flag would keep protecting the page after the replay is over.
  EXPECT_FALSE(UI_GetPageLayerByName("UI/Dungeon_NewMonsters").hasSubFlag(EUIWidgetFlag_NotCloseAnyWay));
}

TEST(Replay, CanBeLeftBeforeItsEnd) {
  Replay game;
  GetGameLogicManager().PutInState(enGameState_WildMap);
  // Gives the map a distinct position, which the player must find again after the replay.
  GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild).SetToCamera(120, 200, false);
  gamestate_recordplaystate_ReqFightCinematicBy(5);
  game.play();
  ASSERT_TRUE(game.tap(kBar, BattleBar::kPause));
  ASSERT_TRUE(game.tap(kPause, "Leave"));
  ASSERT_TRUE(game.until([] { return Battle::state() == enGameState_WildMap; }, 10));
  EXPECT_EQ(GetGameLogicManager().GetCurGameMapLevel().GetCurCenterTilePos(), (zgame::Tile{120, 200}));
  // Time for a result page to appear if the abandoned replay were still running.
  game.run(5);
  EXPECT_FALSE(UI_HasPageLayer(kResult));
}

TEST(Replay, RecordWithoutTurnsIsNotPlayed) {
  Replay game;
  // Removes two entries from index 1 on, both turns and with them the result, and leaves only the
  // scene.
  game.record.mutable_list()->DeleteSubrange(1, 2);
  gamestate_recordplaystate_ReqFightCinematicBy(5);
  // Delivered directly, because play() would insist on reaching the recorder state.
  game.deliver(RPG_TURN_CINEMATIC_ACK, game.record);
  game.run(5);
  EXPECT_EQ(Battle::state(), enGameState_MainCity);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
}

TEST(Replay, UnlocksTouchesAfterAnInterruptedCityLoad) {
  Replay game;
  GetGameLogicManager().PutInState(enGameState_WildMap);
  MainMenuBar_SwitchToMCState();
  // Requested while the city is still loading. The answer follows as soon as the state changes to
  // the city, and the waiting page must not remain after the replay has started.
  gamestate_recordplaystate_ReqFightCinematicBy(5);
  ASSERT_TRUE(game.until([] { return Battle::state() == enGameState_MainCity; }, 10));
  game.play();
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
}
}  // namespace
