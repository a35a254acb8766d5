/*
 * Sends fight reports, march messages and recorded fights to a world map and checks the armies and
 * tile marks that result. Report builds a battle at tile (30, 30), and Army, IsFoughtOver and
 * FromFight read the outcome back from the global actor manager. A test first creates a WorldMap,
 * then delivers messages and moves the clock with run. The FightReport tests cover live battles,
 * whose armies depend on server time and the shown scene, while the Replay tests build a fight
 * directly from its data.
 */
#include <cmath>

#include "Enum/Fight.h"
#include "Fight/FightFunction.h"
#include "Fight/Staging.h"
#include "protobuf/fight2.pb.h"
#include "support/Map.h"

using zgame::CArmy;
using zgame::Point;

namespace {
constexpr int kArmy = 101;

// Reports that an army from the player's city attacks tile (30, 30).
protocol::FightReport Report(int result, bool defended = true) {
  // The battle starts now and lasts 6000 ms, so a test sees it end shortly after run has passed
  // six seconds in total.
  protocol::FightReport report;
  report.set_fighttime(zgame::ServerTime());
  report.set_totallast(6000);
  report.set_result(result);
  report.mutable_pos()->set_xpos(30);
  report.mutable_pos()->set_ypos(30);
  report.mutable_attackerpos()->set_xpos(20);
  report.mutable_attackerpos()->set_ypos(30);
  report.mutable_attacker()->set_maptroopid(kArmy);
  report.mutable_attacker()->set_userid(WorldMap::kMe);
  report.mutable_attacker()->add_troop()->set_totalcount(300);
  // An undefended report sets the flag and also leaves the defender without troops, so both parts
  // of the message agree.
  report.set_skipdefender(!defended);
  if (defended) report.mutable_defender()->add_troop()->set_totalcount(200);
  return report;
}

// Looks the army up anew at each call, so a test sees its removal as an empty handle instead of
// holding on to an old one.
CArmy Army(int id = kArmy) { return GetActorManager().FindArmyByUniID(id); }
// True while the tile has an entry for a battle, and false once the lookup gives -1.
bool IsFoughtOver() { return GetActorManager().GetTileInFightingData(30, 30) != -1; }
// Straight distance in map units, not tiles, between the army and the position of the fought tile.
double FromFight(const CArmy& army) {
  const Point away = army.GetPosition() - zgame::GetMapPosByTilePos(30, 30);
  return std::hypot(away.x, away.y);
}
}  // namespace

TEST(FightReport, TileIsMarkedUntilTheBattleEnds) {
  for (const int result : {ATK_WIN, DEF_WIN}) {
    WorldMap world;
    world.deliver(FIGHT_REPORT_NTF, Report(result));
    ASSERT_TRUE(Army()) << result;
    EXPECT_TRUE(Army().IsCurrentActionAt(enActionState_Attack));
    EXPECT_TRUE(IsFoughtOver());
    // Five of the six seconds have passed here, so the mark must still stand. The next run brings
    // the total to 6.1 s.
    world.run(5);
    EXPECT_TRUE(IsFoughtOver());
    world.run(1.1);
    EXPECT_FALSE(IsFoughtOver()) << result;
  }
}

TEST(FightReport, TileOfAHiddenBattleIsAlsoReleased) {
  WorldMap world;
  // The scene changes before the report arrives. No army is created then, so the mark has to
  // expire without an army that could end the battle.
  GetGameLogicManager().PutInState(enGameState_MainCity);
  world.deliver(FIGHT_REPORT_NTF, Report(ATK_WIN));
  EXPECT_FALSE(Army());
  EXPECT_TRUE(IsFoughtOver());
  world.run(6.1);
  EXPECT_FALSE(IsFoughtOver());
}

TEST(FightReport, IgnoresBattlesInOtherKingdoms) {
  WorldMap world;
  protocol::FightReport report = Report(ATK_WIN);
  report.mutable_pos()->set_serverid(WorldMap::kServer + 1);
  world.deliver(FIGHT_REPORT_NTF, report);
  EXPECT_FALSE(Army());
  EXPECT_FALSE(IsFoughtOver());
  // The same report with the player's own server ID creates the army, which shows that the ID
  // alone made the difference.
  report.mutable_pos()->set_serverid(WorldMap::kServer);
  world.deliver(FIGHT_REPORT_NTF, report);
  EXPECT_TRUE(Army());
}

TEST(FightReport, ArmyKeepsItsFirstBattleAndMovesCloseToIt) {
  WorldMap world;
  // The army is already marching when the report arrives, so the battle has to take over an
  // existing army.
  world.deliver(MARCH_NTF, WorldMap::march(1, 30, 30));
  protocol::FightReport report = Report(ATK_WIN);
  report.set_fightid(5);
  report.set_cfgid(77);
  report.add_captive()->set_heroid(8);
  world.deliver(FIGHT_REPORT_NTF, report);
  EXPECT_NEAR(FromFight(Army()), 300, 0.01);
  // A second report for the same army differs just in its fight ID. The army must keep 5, and with
  // it the configuration and the captive of the first report.
  report.set_fightid(6);
  world.deliver(FIGHT_REPORT_NTF, report);
  const zgame::CFightData fight = Army().GetFightData();
  EXPECT_EQ(fight.GetBaseParam().GetInt("FightID"), 5);
  EXPECT_EQ(fight.GetBaseParam().GetInt("CfgID"), 77);
  ASSERT_EQ(fight.GetCaptives().size(), 1u);
  EXPECT_EQ(fight.GetCaptives()[0].GetInt("HeroID"), 8);
}

TEST(FightReport, BattleThatIsOverOrHasNoTargetShowsNoArmy) {
  WorldMap world;
  protocol::FightReport over = Report(ATK_WIN);
  // Start plus duration equals the current time, so nothing of the battle remains. This is the
  // exact boundary, and it already counts as over.
  over.set_fighttime(zgame::ServerTime() - 6000);
  world.deliver(FIGHT_REPORT_NTF, over);
  EXPECT_FALSE(Army());
  world.deliver(FIGHT_REPORT_NTF, Report(ATK_WIN, false));
  EXPECT_FALSE(Army()) << "the tile has no building";
  // With a city on the tile, the same undefended report has something to attack. The army then
  // besieges it, where a defended battle gives the attack action.
  world.show({WorldMap::tile(TILE_CITY, 30, 30, 7)});
  world.deliver(FIGHT_REPORT_NTF, Report(ATK_WIN, false));
  EXPECT_TRUE(Army().IsCurrentActionAt(enActionState_Siege));
}

TEST(FightReport, ArrivalWithoutABattleRemovesTheArmy) {
  WorldMap world;
  world.deliver(MARCH_NTF, WorldMap::march(1, 30, 30));
  protocol::MarchComplete arrival;
  arrival.set_maptroopid(kArmy);
  // An arrival that leads to a fight keeps the army, lined up for battle. The same message without
  // a fight removes it.
  arrival.set_needfight(true);
  world.deliver(MARCH_COMPLETE_NTF, arrival);
  EXPECT_TRUE(Army().IsCurrentActionAt(enActionState_Embattle));
  arrival.set_needfight(false);
  world.deliver(MARCH_COMPLETE_NTF, arrival);
  EXPECT_FALSE(Army());
}

TEST(Replay, ArmyPositionsDependOnTheShownSide) {
  struct Case {
    int show;
    double attacker, defender;
    bool attackerShown, defenderShown;
  };
  for (const Case& c :
       {Case{PERSONARENA_SHOW_ALL, 200, 200, true, true}, Case{PERSONARENA_SHOW_ATTACK, 100, 400, true, false},
        Case{PERSONARENA_SHOW_DEFEND, 400, 100, false, true}}) {
    WorldMap world;
    protocol::FightReport report = Report(ATK_WIN);
    // A live report this old would show no army, but a replay must not depend on the server time.
    report.set_fighttime(1);  // long ago
    ASSERT_TRUE(FightFunction_CreateFightByNetData(kArmy, FightRecord(report, {30, 30}, {20, 30}), false, true, c.show));
    const CArmy attacker = FightFunction_GetCurAttacker(), defender = FightFunction_GetCurDefender();
    EXPECT_EQ(attacker, Army());
    EXPECT_NEAR(FromFight(attacker), c.attacker, 0.01) << c.show;
    EXPECT_NEAR(FromFight(defender), c.defender, 0.01) << c.show;
    // The distances are the same on either side of the tile, so this check fixes the order: the
    // attacker stands on the left in all three cases.
    EXPECT_LT(attacker.GetPosition().x, defender.GetPosition().x);
    EXPECT_EQ(attacker.GetNode().isVisible(), c.attackerShown) << c.show;
    EXPECT_EQ(defender.GetNode().isVisible(), c.defenderShown) << c.show;
  }
}

TEST(Replay, ArmyWithoutAnOpponentCrossesTheField) {
  WorldMap world;
  // The report has no defender, so the fight creates a lone attacker, and the test follows it to
  // the place where its walk ends.
  const zgame::CFightData fight = FightRecord(Report(ATK_WIN, false), {9, 6}, {-1, 0});
  ASSERT_TRUE(FightFunction_CreateFightByNetData(kArmy, fight, false, true));
  EXPECT_FALSE(FightFunction_GetCurDefender());
  world.run(5.1);
  EXPECT_EQ(FightFunction_GetCurAttacker().GetPosition(), zgame::GetMapPosByTilePos(19, 13));
}
