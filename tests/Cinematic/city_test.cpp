/*
 * Checks the life in the city: background scripts in numbered slots, the figures beside buildings,
 * and the soldiers that mirror the player's troops. The tests start the scripts, let game time
 * pass by frames or seconds, and then look at the map or the stage. Server messages are delivered
 * by hand, so the soldiers' reaction to training and new troops can be followed step by step.
 */
#include "support/City.h"
#include "Cinematic/Armies.h"
#include "Cinematic/CityArmy.h"
#include "Cinematic/CityLife.h"
#include "Enum/Cmd.h"
#include "Enum/MainCity.h"
#include "event/gifts/OnLinePacket.h"
#include "host/Clock.h"
#include "host/OldSprite.h"
#include "protobuf/march.pb.h"

namespace {
// A script step that leaves a trace: each run appends its letter to the test's string and reports
// success, so the script moves on. Run is const, hence the pointer; the string has to outlive the
// script.
struct Try {
  static constexpr int cmd = 9999;
  char letter = '?';
  std::string* tried = nullptr;
  bool Run() const {
    *tried += letter;
    return true;
  }
};

// Returns the names of the figures that stand in the city.
std::string Figures() {
  std::string names;
  for (const zgame::Node& node : GetGameLogicManager().GetCurGameMapLevel().GetRootNode().getChildren())
    for (const zgame::Node& figure : node.getChildren())
      if (const zgame::COldSpriteInstance sprite(figure); sprite.GetName() == "NpcAnimation.bsprite")
        names += sprite.GetAnimation() + " ";
  return names;
}
}  // namespace

TEST(CityLife, ScriptsInDifferentSlotsRunInParallel) {
  City city;
  std::string tried;
  const Script abc = MakeScript({Try{'a', &tried}, Try{'b', &tried}, Try{'c', &tried}});
  const Script x = MakeScript({Try{'x', &tried}});
  City_Cinematic_StartScript(1, abc, true);
  City_Cinematic_StartScript(1, x, true);  // the slot is busy
  City_Cinematic_StartScript(4, x, false);
  // Frame 1 runs a and x, frames 2 and 3 run b and c, frame 4 is the pause, and frame 5 starts
  // again with a.
  city.frames(5);
  EXPECT_EQ(tried, "axbca") << "a looping script pauses for one frame before it restarts";
  City_Cinematic_StartScript(4, x, false);  // the previous script in this slot has ended
  city.frames();
  EXPECT_EQ(tried, "axbcabx");
  City_Cinematic_Clear();
  city.frames(3);
  EXPECT_EQ(tried, "axbcabx");
}

TEST(CityLife, FiguresAppearOnceAndOnlyWithTheirBuilding) {
  City city({{MainCity_Type_Market}});
  City_Cinematic_NormalScript();
  const std::string figures = Figures();
  EXPECT_NE(figures.find("Npc_3 "), std::string::npos);
  EXPECT_EQ(figures.find("Npc_4 "), std::string::npos) << "the city has no temple";
  City_Cinematic_NormalScript();  // as after a reconnect
  // Comparing the whole string also catches a figure that was placed twice.
  EXPECT_EQ(Figures(), figures);
  EXPECT_EQ(g_OnLineNpcPos.x, 3460);

  city.put({MainCity_Type_Temple});
  City_Cinematic_NormalScript();
  EXPECT_NE(Figures().find("Npc_4 "), std::string::npos);
  City_Cinematic_ClearAll();
  City_Cinematic_NormalScript();
  // After ClearAll, running the normal script again doesn't bring the figures back.
  EXPECT_EQ(Figures(), "");
}

// Newly trained soldiers walk to the parade ground. On arrival, they join the soldiers there.
TEST(CityLife, SoldiersMatchThePlayersTrainingAndTroops) {
  City city;
  const auto team = [](int uid) { return zgame::CStage::GetInstance().FindTeam(kCityArmy, uid); };
  City_Cinematic_NormalScript();
  // kEndOfTeams is one past the last team, so this asks for the team with the highest number.
  ASSERT_TRUE(team(kEndOfTeams - 1));
  const zgame::Point start = team(kFirstPatrol)->position;
  city.run(5);
  EXPECT_NE(team(kFirstPatrol)->position, start);
  city.run(120);
  EXPECT_EQ(team(kFirstPatrol)->action, enActionState_PathMove) << "the patrol starts another round";

  EXPECT_FALSE(team(kFirstTrained)->isVisible) << "no soldiers are being trained";
  EXPECT_FALSE(team(kFirstWalker)->isVisible);
  protocol::TroopProgInfo training;
  training.add_troops()->set_armytype(5);
  training.set_progid(1);
  training.set_armytype(enArmService_Cavalry);
  training.set_progstart(zgame::ServerTime());
  // The training ends well after the checks below, so it is still under way when they run.
  training.set_progend(zgame::ServerTime() + 60'000);
  city.deliver(TROOP_TRAIN_NTF, training);
  EXPECT_TRUE(team(kFirstTrained)->isVisible);

  protocol::TroopInfo trained;
  trained.set_type(1);
  trained.set_armytype(TROOP_INFANTRY);
  protocol::ProArmyInfo& troop = *trained.add_totaltroops();
  troop.set_armytype(5);  // infantry of a higher level
  troop.set_armycount(30);
  city.deliver(TROOP_NTF, trained);
  // Long enough for the walkers to set off, but not to arrive. The parked team therefore still
  // counts 0 soldiers and gets its 30 when the walkers vanish.
  city.frames(3);
  EXPECT_TRUE(team(kFirstWalker)->isVisible);
  EXPECT_EQ(team(kFirstParked)->warriorNum, 0);
  // Makes the camera follow the walkers, which the comparison of positions below relies on.
  cinematic::SetCurrentArmyTeamID{kCityArmy, kFirstWalker}.Run();
  city.run(1);
  EXPECT_EQ(GetGameLogicManager().GetCurGameMapLevel().GetCameraPosition(), team(kFirstWalker)->position);
  city.run(20);
  EXPECT_FALSE(team(kFirstWalker)->isVisible);
  EXPECT_EQ(team(kFirstParked)->warriorNum, 30);
}
