/*
 * Puts one hero battle into the practice server's data, requests it as a replay, and follows the
 * game from the recorder state to the result page and back to the city.
 */
#include "generalbattle/Replay.h"
#include "Enum/Cmd.h"
#include "practice/HeroBattle.h"
#include "support/Battle.h"
#include "support/Online.h"

// The server stores the hero battles of each player.
TEST(ReplayOnline, SavedHeroBattlePlaysToItsEnd) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  protocol::FightInitScence scene = BattleScene(GetAccountData().GetPlayerUserID());
  // The request below passes the same key, 5.
  practice::HeroBattlesOf(game.server.world.roles.at(GetAccountData().GetPlayerUserID()))[5] = {scene, {{21, 0}, {22, 0}}};
  gamestate_recordplaystate_ReqFightCinematicBy(5);
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_Recorder; }, 20));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/GeneralFight_Result"); }, 60));
  ASSERT_TRUE(game.tap("UI/GeneralFight_Result", "Next")) << "the page must show a victory";
  EXPECT_TRUE(game.until([] { return Online::state() == enGameState_MainCity; }));
}
