/*
 * Converts fight reports from the server into the game's own fight data and compares the fields of
 * both sides. The first test covers the mark for a shared report, the second the armies, heroes
 * and titans.
 */
#include "Enum/Fight.h"
#include "Fight/FightFunction.h"
#include "protobuf/fight2.pb.h"
#include "support/Game.h"

TEST(FightRecord, StoresForEachSideWhetherItSharedTheReport) {
  struct Case {
    int shared, attacker, defender;
  };
  // The stored value is relative to the side that holds it. The side that shared the report gets
  // the ATTACK value and its opponent the DEFENDER value, even if the defender shared it. An
  // unknown value such as 7 gives 0 for both.
  for (const Case& c :
       {Case{REPORT_SHARE_SIDE_ATTACK, REPORT_SHARE_SIDE_ATTACK, REPORT_SHARE_SIDE_DEFENDER},
        Case{REPORT_SHARE_SIDE_DEFENDER, REPORT_SHARE_SIDE_DEFENDER, REPORT_SHARE_SIDE_ATTACK}, Case{7, 0, 0}}) {
    protocol::FightReport report;
    report.set_reportshareside(c.shared);
    const zgame::CFightData fight = FightRecord(report, {9, 6}, {-1, 0});
    EXPECT_EQ(fight.GetAttacker().GetSubParam().GetInt("ReportShareSide"), c.attacker) << c.shared;
    EXPECT_EQ(fight.GetDefender().GetSubParam().GetInt("ReportShareSide"), c.defender) << c.shared;
  }
}

TEST(FightRecord, CopiesBothArmiesButNoSkippedDefender) {
  protocol::FightReport report;
  report.mutable_attacker()->set_maptroopid(50);
  report.mutable_attacker()->add_troop()->set_totalcount(300);
  report.mutable_attacker()->add_titanlist()->set_stars(4);
  report.mutable_defender()->set_maptroopid(51);
  report.mutable_defender()->add_herolist()->set_heroid(8);
  const zgame::CFightData fight = FightRecord(report, {9, 6}, {-1, 0});
  // The third argument is the attacker's tile, and its -1 is kept as it is.
  EXPECT_EQ(fight.GetBaseParam().GetInt("AttackerTilePosX"), -1);
  EXPECT_EQ(fight.GetAttacker().GetSubParam().GetInt("ArmyID"), 50);
  // Reading with at() makes a missing entry fail with an exception instead of reading outside the
  // list.
  EXPECT_EQ(fight.GetAttacker().GetProArmyList().at(0).GetInt64("WarriorNum"), 300);
  EXPECT_EQ(fight.GetAttacker().GetTaitanList().at(0).GetBaseParam().GetInt("TitanStarLevel"), 4);
  EXPECT_EQ(fight.GetDefender().GetHeroList().at(0).GetBaseParam().GetInt("HeroID"), 8);

  // The report still contains the defender's army and hero, so the flag alone has to keep them out
  // of the result.
  report.set_skipdefender(true);
  const zgame::CFightData alone = FightRecord(report, {9, 6}, {-1, 0});
  EXPECT_EQ(alone.GetDefender().GetSubParam().GetInt("ArmyID"), 0);
  EXPECT_TRUE(alone.GetDefender().GetHeroList().empty());
}
