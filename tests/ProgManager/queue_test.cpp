/*
 * Adds progress queues and checks which record they end up in. A queue is found by its progress
 * type and id, so adding the same pair again updates its record. The tests create a City first and
 * then read the results through GetProgManager or the returned CZGBaseData.
 */
#include "ProgManager/Queues.h"

#include "Enum/Actor.h"
#include "host/ProgManager.h"
#include "support/City.h"

using zgame::CZGBaseData;

constexpr int kStatue = 101;

TEST(Queues, SecondCallUpdatesTheRecord) {
  City city;
  const CZGBaseData first = AddBuildingProg(11, 100, 200, true, AllianceHelpTimes{3, 10}, BSTATUS_BUILD);
  // The empty {} brings no help counts, so the 3 of 10 from the first call must survive while the
  // end moves from 200 to 300.
  const CZGBaseData second = AddBuildingProg(11, 150, 300, false, {}, BSTATUS_UPGRADE);
  EXPECT_EQ(first, second);
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_Build), 1);
  EXPECT_EQ(second.GetSubParam().GetInt64("ProgEnd"), 300);
  EXPECT_FALSE(second.GetSubParam().GetBoolean("JoinedAs"));
  EXPECT_EQ(ProgManager_GetAllianceHelpTimes(enProgType_Build, 11), (AllianceHelpTimes{3, 10}));

  // The second member of the pair tells whether the call created a record: true for the first call
  // with id 1, false for the repeat.
  EXPECT_TRUE(AddTroopProg(1, 100, 200, false, TROOP_ARCHER, 0).second);
  EXPECT_FALSE(AddTroopProg(1, 100, 200, true, TROOP_ARCHER, 0).second);
}

TEST(Queues, HelpMayArriveBeforeItsQueue) {
  City city;
  // The key holds the type above the low 16 bits and the queue id in them. Help for PROG_REPAIR
  // counts for the enProgType_Treat queue with the same id.
  ProgManager_AddAllianceHelpTimes(PROG_REPAIR << 16 | 12, {1, 5});
  ProgManager_AddAllianceHelpTimes(enProgType_Troops << 16 | 12, {1, 5});  // allies can't help with training
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_Troops), 0);
  AddRepairProg(12, 100, 200, false);
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_Treat), 1);
  EXPECT_EQ(ProgManager_GetAllianceHelpTimes(enProgType_Treat, 12), (AllianceHelpTimes{1, 5}));
  // Without a message about help, the queue has no number of helps.
  AddRepairProg(13, 100, 200, false);
  EXPECT_EQ(ProgManager_GetAllianceHelpTimes(enProgType_Treat, 13), (AllianceHelpTimes{-1, -1}));
}

TEST(Queues, FeatureHasOneTimer) {
  City city;
  AddProgByType(100, 200, enProgType_Chest);
  AddProgByType(100, 300, enProgType_Chest);
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_Chest), 1);
  EXPECT_EQ(GetProgManager().GetProgData(enProgType_Chest, 0).GetSubParam().GetInt64("ProgEnd"), 300);
  RemoveProgByType(enProgType_Chest);
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_Chest), 0);
}

TEST(Queues, QueueBelongsToItsBuilding) {
  City city({{MainCity_Type_Senate}});
  GetAccountData().AddBuildingInfo(900, kStatue, BSTATUS_UPGRADE, 1, 500, 0, 0, 0);
  const auto building = [](const CZGBaseData& queue) { return ProgManager_GetBuildingTypeByProgTypeAndID(queue); };
  const auto build = [](int id) { return AddBuildingProg(id, 100, 200, false, {}, 0); };
  EXPECT_EQ(building(build(City::id(MainCity_Type_Senate))), MainCity_Type_Senate);
  EXPECT_EQ(building(build(900)), MainCity_Type_ArtGallery) << "a statue";
  // 0 means that the queue's building is missing, while -1 below means that the queue belongs to
  // no building.
  EXPECT_EQ(building(build(901)), 0) << "the building doesn't exist";
  EXPECT_EQ(building(AddTroopProg(1, 100, 200, false, TROOP_ARCHER, 0).first), MainCity_Type_ArcheryRange);
  EXPECT_EQ(building(AddWallProg(1, 100, 200)), -1);
  EXPECT_EQ(building({}), -1);
}
