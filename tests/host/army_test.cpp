/*
 * Follows armies on the world map from their march through the fight to their return. Battle shows
 * a city at tile (30, 30). Its send delivers a march there, and its report then attaches a fight
 * to the same army, so send has to come first. The tests let time pass until an action begins or
 * the army is gone. All of them find the army by the one id kArmy.
 */
#include "actor/Army.h"
#include "Enum/Fight.h"
#include "Enum/March.h"
#include "host/ActorManger.h"
#include "support/Map.h"

using zgame::CArmy;

namespace {
constexpr int kArmy = 101;

struct Battle : WorldMap {
  Battle() { show({tile(TILE_CITY, 30, 30, 7)}); }

  // The army arrives after the given seconds. The id belongs to the march and not to the army, so
  // a second message with another id gives the same army a new march.
  void send(int type, int flag = 0, double seconds = 10, int id = 1) {
    protocol::MarchNtfInfo news = march(id, 30, 30, seconds);
    news.mutable_simplemarch()->set_marchtype(type);
    news.set_mapgroupid(kArmy);
    news.set_marchflag(flag);
    // A return march starts at the battlefield and leads away from it, to x = 20.
    if (type == MARCH_OCCUPY_BACK) {
      news.mutable_simplemarch()->mutable_srcpos()->set_xpos(30);
      news.mutable_simplemarch()->mutable_srcpos()->set_ypos(30);
      news.set_dstx(20);
    }
    deliver(MARCH_NTF, news);
  }
  // Looks the army up on each call, because it can leave the map at any time. The result is then
  // empty and counts as false.
  static CArmy army() { return GetActorManager().FindArmyByUniID(kArmy); }

  // Gives the army a fight of three seconds on tile (30, 30). `left` of its 100 soldiers survive. If `defended`, an army
  // defends the tile.
  void report(int result, int left, bool defended = true) {
    const zgame::CFightData fight = zgame::CFightData::create();
    zgame::ZGProperty fields = fight.GetBaseParam();
    fields.SetInt("FightTilePosX", 30);
    fields.SetInt("FightTilePosY", 30);
    fields.SetInt("Result", result);
    fields.SetInt("TotalTime", 3000);
    fields.SetBoolean("NeedReturn", true);
    fight.GetAttacker().GetSubParam().SetInt("TroopCnt", 100);
    fight.GetAttacker().GetSubParam().SetInt("TroopLostCnt", 100 - left);
    if (defended) fight.GetDefender().AddProArmyList(zgame::ZGProperty::create());
    else fields.SetBoolean("SkipDefender", true);
    // The tile counts as a battlefield from now on. When the fight is over, its entry must be
    // gone, and GetTileInFightingData gives -1.
    GetActorManager().AddTileToFightMap(30, 30, kArmy);
    army().SetFightData(fight);
  }

  // Returns the army's actions in their order, until the army is removed from the map.
  std::vector<int> actionsUntilGone(double frame) {
    std::vector<int> actions;
    // The limit of 300 seconds turns an army that is stuck into a failed test instead of an
    // endless loop.
    for (double time = 0; army() && time < 300; time += frame) {
      for (int action = enActionState_NULL; action <= enActionState_WaitingNetData; ++action) {
        // Only a change is noted, so a long action appears once, but the march home is listed
        // again after the march there.
        if (army().IsCurrentActionAt(action) && (actions.empty() || actions.back() != action)) actions.push_back(action);
      }
      frames(1, frame);
    }
    EXPECT_FALSE(army()) << "the army never left the map";
    return actions;
  }
};
}  // namespace

TEST(Armies, AttacksHaveTheSameStagesAtAnyFrameRate) {
  // A frame of 10 seconds is as long as the whole march and longer than the fight, and still no
  // stage may be skipped.
  for (const double frame : {1.0 / 60, 0.5, 10.0}) {
    SCOPED_TRACE(frame);
    Battle battle;
    battle.send(MARCH_OCCUPY);
    battle.report(ATK_WIN, 90);
    EXPECT_EQ(battle.actionsUntilGone(frame),
              (std::vector<int>{enActionState_Move, enActionState_Embattle, enActionState_Attack, enActionState_Siege,
                                enActionState_Goback, enActionState_Move}));
    EXPECT_EQ(GetActorManager().GetTileInFightingData(30, 30), -1);
  }
}

TEST(Armies, BeatenArmiesReturnWoundedOrDisappear) {
  for (const int left : {10, 0}) {
    SCOPED_TRACE(left);
    Battle battle;
    battle.send(MARCH_OCCUPY);
    battle.report(DEF_WIN, left);
    EXPECT_TRUE(battle.until([] { return Battle::army().IsCurrentActionAt(enActionState_Attack); }));
    // The fight takes three seconds, so it has just ended. With 10 survivors the army goes on as a
    // team of wounded. With none it is gone, and the queries on the empty army give 0 and false.
    battle.run(3.2);
    EXPECT_EQ(Battle::army().GetSpecialTeamResID(), left ? 1000 : 0);
    EXPECT_EQ(GetActorManager().GetTileInFightingData(30, 30), -1) << "the city can be tapped again";
    EXPECT_EQ(bool(Battle::army()), left > 0);
  }
}

TEST(Armies, OnlyAWonSiegeKillsTheMonsters) {
  for (const int result : {ATK_WIN, DEF_WIN}) {
    SCOPED_TRACE(result);
    Battle battle;
    // Puts monsters on the tile in place of the city.
    battle.change(WorldMap::tile(TILE_REBEL, 30, 30));
    battle.send(MARCH_OCCUPY);
    battle.report(result, 10, false);
    // The siege must have begun before the test waits for its end. Otherwise the second wait would
    // succeed at once, during the march.
    ASSERT_TRUE(battle.until([] { return Battle::army().IsCurrentActionAt(enActionState_Siege); }));
    ASSERT_TRUE(battle.until([] { return !Battle::army().IsCurrentActionAt(enActionState_Siege); }, 10));
    EXPECT_EQ(GetActorManager().FindWildMapBuildingByTilePos(30, 30).IsArmyAllDie(), result == ATK_WIN);
    EXPECT_EQ(Battle::army().IsArmyDead(), result == DEF_WIN) << "only wounded soldiers are left";
  }
}

// The data of the fight may arrive before the arrival message.
TEST(Armies, ALateArrivalMessageDoesNotEndAMonsterFight) {
  Battle battle;
  protocol::ProTile monster = WorldMap::tile(TILE_REBEL, 30, 30);
  monster.mutable_rebel()->set_ismonster(true);
  battle.change(monster);
  battle.send(MARCH_OCCUPY);
  battle.report(ATK_WIN, 90, false);
  ASSERT_TRUE(battle.until([] { return Battle::army().IsCurrentActionAt(enActionState_Attack); }));
  protocol::MarchComplete arrival;
  arrival.set_maptroopid(kArmy);
  // The message announces a fight that is already running, and it must not start or end anything.
  arrival.set_needfight(true);
  battle.deliver(MARCH_COMPLETE_NTF, arrival);
  battle.run(1);
  EXPECT_TRUE(Battle::army().IsCurrentActionAt(enActionState_Attack));
}

TEST(Armies, TheReturnMarchWaitsForTheEndOfTheFight) {
  Battle battle;
  battle.send(MARCH_OCCUPY);
  battle.report(ATK_WIN, 90);
  battle.until([] { return Battle::army().IsCurrentActionAt(enActionState_Attack); });
  // March 2 arrives during the fight, so the army has to keep it until the fight is over.
  battle.send(MARCH_OCCUPY_BACK, MARCH_FLAG_RES, 20, 2);
  battle.run(1);
  EXPECT_TRUE(Battle::army().IsCurrentActionAt(enActionState_Attack));
  EXPECT_TRUE(battle.until([] { return Battle::army().GetMission() == enMissionType_FightGoBack; }, 10));
  EXPECT_EQ(Battle::army().GetSpecialTeamResID(), 1005) << "carts with resources";
  // The army now carries the data of the second march.
  EXPECT_EQ(Battle::army().GetArmyData().GetSubParam().GetInt("ProgID"), 2);
  battle.run(10);
  EXPECT_TRUE(Battle::army());
  // The 20 seconds count from the arrival of the message and not from the delayed start. Otherwise
  // the army would still be on its way here.
  battle.run(5);
  EXPECT_FALSE(Battle::army());
}

TEST(Armies, ArmiesCreatedForAFightReturnFromTheBattlefield) {
  Battle battle;
  const zgame::Point field = zgame::GetMapPosByTilePos(29, 30);
  CArmy army = GetActorManager().CreateArmyByData(zgame::CFightUserData::create(), DEF_WIN);
  // No march message exists for this army, so its place, its start and its target are set by hand
  // before the way back is made from them.
  army.SetUniID(kArmy);
  army.SetPosition(field, 0, enArmyFormation_Attack);
  army.SetMarchStartPosition(zgame::GetMapPosByTilePos(20, 30));
  army.SetAttackTilePos({30, 30});
  army.SetDead(true);
  EXPECT_TRUE(Army_AutoCreateMarchBackData(army));
  EXPECT_TRUE(Army_ExecuteMarchBackInfo(army, false).started);
  EXPECT_EQ(army.GetSpecialTeamResID(), 1000);
  // The way back begins where the army has fought, beside the attacked tile, and not at the start
  // of its march.
  EXPECT_EQ(army.GetPosition(), field);
}

TEST(Armies, ScoutsReturnAfterScouting) {
  Battle battle;
  battle.send(MARCH_SCOUT);
  // The march of 10 seconds has just ended, so the list below begins with the scouting and not
  // with a move.
  battle.run(10.1);
  Army_DealMarchTimeEndEvent(Battle::army(), false, false, false);
  EXPECT_EQ(battle.actionsUntilGone(1.0 / 60),
            (std::vector<int>{enActionState_Scout, enActionState_Goback, enActionState_Move}));
}

TEST(Armies, TheArrivalMessageDecidesTheNextMission) {
  struct Case {
    bool fight, enter, back;
    int mission;  // 0: the army was removed
  };
  // Without a fight, entering or a way back, the army is removed. With a fight, it depends on the
  // other two values whether the army occupies the tile or attacks and returns.
  for (const auto& [fight, enter, back, mission] :
       {Case{false, false, false, 0}, Case{false, true, false, enMissionType_ChangePart},
        Case{true, true, false, enMissionType_OccupyRes}, Case{true, false, true, enMissionType_AttackCity}}) {
    Battle battle;
    battle.send(MARCH_OCCUPY);
    // Stops shortly before the arrival after 10 seconds, so the call below decides what happens
    // and not the end of the march.
    battle.run(9.9);
    Army_DealMarchTimeEndEvent(Battle::army(), fight, enter, back);
    EXPECT_EQ(Battle::army().GetMission(), mission);
  }
}
