/*
 * Runs the scene commands for armies one by one against the stage of a simulated game and checks
 * the teams after set amounts of game time. A command's Run returns whether it could do its work
 * or, for the waiting ones, whether the awaited state has been reached.
 */
#include "Cinematic/Armies.h"
#include "core/Host.h"
#include "host/GameLogic.h"
#include "support/Game.h"

using namespace cinematic;

namespace {
zgame::StageTeam& Team(int army, int team) { return *zgame::CStage::GetInstance().FindTeam(army, team); }
}  // namespace

TEST(SceneArmies, TeamsWalkAlongTheirPathAndStop) {
  Game game;
  const Command move = TeamMove{1, 2, {{{100, 0}, 100}, {{100, 50}, 50}}, {0, 0}};
  EXPECT_FALSE(move.Run()) << "the team doesn't exist yet";
  CreateArmy{1, {{.warriorNum = 5}, {.warriorNum = 5}}}.Run();
  EXPECT_TRUE(move.Run());
  // The first leg is 100 long at speed 100 and takes one second. The other half second at speed 50
  // covers 25 of the second leg.
  game.run(1.5);
  EXPECT_NEAR(Team(1, 2).position.y, 25, 1);
  EXPECT_EQ(Team(1, 1).position, zgame::Point());
  EXPECT_FALSE((IsTeamCurStateAt{1, 2}.Run()));
  game.run(1);
  EXPECT_TRUE((IsTeamCurStateAt{1, 2}.Run()));
  EXPECT_EQ(Team(1, 2).position, (zgame::Point{100, 50}));
}

TEST(SceneArmies, FightsEndWithTheScriptedSurvivors) {
  Game game;
  CreateArmy{1, {{.warriorNum = 600}, {.warriorNum = 600}}}.Run();
  CreateArmy{2, {{.warriorNum = 300}}}.Run();
  const Command fight = Fight{.seconds = 2,
                              .attacker = {.armyUID = 1, .teams = {{{1}, 200, 1}, {{1}, 0, 1}}},
                              .defender = {.armyUID = 2, .teams = {{{1, 2}, 0, 2}}}};
  EXPECT_TRUE(fight.Run());
  PauseFight{true}.Run();
  game.run(3);
  // Paused time doesn't count: these three seconds exceed the fight's two, yet it isn't finished.
  EXPECT_FALSE(WaitFightFinished{1}.Run());
  PauseFight{false}.Run();
  game.run(1.5);
  // The survivors are set before the two seconds are over, but the waiting commands below still
  // hold the script until then.
  EXPECT_EQ(Team(1, 1).warriorNum, 200);
  EXPECT_FALSE(Team(1, 2).IsActive());
  EXPECT_FALSE(WaitArmyDead{2}.Run());
  EXPECT_FALSE(WaitFightFinished{1}.Run());
  game.run(1);
  EXPECT_TRUE(WaitFightFinished{1}.Run());
  EXPECT_TRUE(WaitArmyDead{2}.Run());
  EXPECT_TRUE((IsTeamCurStateAt{1, 1}.Run()));

  RemoveArmy{1}.Run();
  EXPECT_TRUE(WaitArmyDead{1}.Run());
  // Army 2 was defeated but not removed, so it stays on the stage until the new map replaces the
  // old one.
  GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Begin);
  EXPECT_FALSE(zgame::CStage::GetInstance().FindArmy(2)) << "armies are removed with their map";
}
