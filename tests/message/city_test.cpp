/*
 * Checks how messages about buildings, resources and troops change the city and what the player
 * sees or hears of it. City sets up a game with the given buildings, and the helpers build
 * messages that refer to these buildings by type. Delivered messages update the account data, the
 * running builds and the pages, while sounds and number effects appear as notes in the log. Build
 * and troop lists are complete, so what a new list leaves out is gone, whereas a resource message
 * changes what it names.
 */
#include "support/City.h"
#include "Cinematic/CityArmy.h"
#include "Cinematic/CityLife.h"
#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/Progress.h"
#include "ProgManager/Queues.h"
#include "UISystem/UIManager.h"
#include "host/Log.h"
#include "host/Platform.h"
#include "host/ProgManager.h"
#include "host/Stage.h"
#include "outside/Harvest.h"
#include "outside/MainMenuBar.h"
#include "outside/SendPage.h"
#include "protobuf/account.pb.h"
#include "protobuf/building.pb.h"
#include "protobuf/march.pb.h"

namespace {
int64_t Notes(std::string_view note) { return std::count(zgame::Notes().begin(), zgame::Notes().end(), note); }

// second puts the build into the second queue. If end equals start, the build isn't running.
void AddBuild(protocol::BuildProgNtfInfo& builds, int type, int64_t start, int64_t end, bool second = false) {
  protocol::BuildingProgInfo& build = *builds.add_progs();
  build.set_id(City::id(type));
  build.set_progstart(start);
  build.set_progend(end);
  build.set_issecondprog(second);
}

// The ID and the place come from City, so the message describes the building that the city already
// has and doesn't add another.
protocol::BuildingInfo Building(int type, int level, int status = BSTATUS_NORMAL) {
  protocol::BuildingInfo building;
  building.set_id(City::id(type));
  building.set_type(type);
  building.set_pos(City::place(type));
  building.set_level(level);
  building.set_status(status);
  return building;
}

// amount is the new total and not the change: 30 followed by 20 means that 10 were spent.
protocol::SyncResourceInfo Amount(int resource, int64_t amount) {
  protocol::SyncResourceInfo changes;
  changes.add_list()->set_type(resource);
  changes.mutable_list(0)->set_amount(amount);
  return changes;
}
}  // namespace

TEST(Builds, ListReplacesRunningBuilds) {
  City city({{MainCity_Type_Senate, 5}, {MainCity_Type_Library}, {MainCity_Type_Market}});
  protocol::BuildProgNtfInfo builds;
  AddBuild(builds, MainCity_Type_Senate, 10, 20);
  AddBuild(builds, MainCity_Type_Library, 10, 30, true);
  AddBuild(builds, MainCity_Type_Market, 10, 10);  // isn't running
  builds.set_secondprogstart(5);
  builds.set_secondprogend(50);
  city.deliver(BUILD_PROG_NTF, builds);
  // The message has three entries, but the market's starts and ends at 10 and must not be counted.
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_Build), 2);
  ASSERT_EQ(g_buildingProgStateList.size(), 2);
  EXPECT_EQ(g_buildingProgStateList[0].progID, City::id(MainCity_Type_Senate));
  EXPECT_EQ(g_buildingProgStateList[1].progID, City::id(MainCity_Type_Library));
  // This is the end of the second queue itself, 50. The library's build in that queue ends at 30.
  EXPECT_EQ(g_buildingProgStateList[1].itemProgEnd, 50);

  // Allies have helped with the senate. The message doesn't contain that, so the number must be kept.
  const int help = enProgType_Build << 16 | City::id(MainCity_Type_Senate);
  // help holds the kind of progress above the lower 16 bits and the building's ID in them. The
  // check below passes the two separately and must find the same entry.
  ProgManager_AddAllianceHelpTimes(help, {3, 10});
  // Takes the market and then the library off the list, so the senate is left. Its build is
  // replaced by an equal one, which must not reset the help to zero.
  builds.mutable_progs()->RemoveLast();
  builds.mutable_progs()->RemoveLast();
  city.deliver(BUILD_PROG_NTF, builds);
  EXPECT_EQ(ProgManager_GetAllianceHelpTimes(enProgType_Build, City::id(MainCity_Type_Senate)), (AllianceHelpTimes{3, 10}));
  EXPECT_FALSE(GetProgManager().GetProgData(enProgType_Build, City::id(MainCity_Type_Library)));
  EXPECT_EQ(g_buildingProgStateList[1].progState, 2) << "the second queue isn't idle";

  // An empty list ends the senate's build too. It doesn't mean that nothing has changed.
  city.deliver(BUILD_PROG_NTF, protocol::BuildProgNtfInfo());
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_Build), 0);
  EXPECT_EQ(g_buildingProgStateList[0].progState, 0);
}

TEST(Builds, CompletionIsAnnounced) {
  // The library is being upgraded, so the message below completes a build that the city knows
  // about.
  City city({{MainCity_Type_Senate, 5}, {MainCity_Type_Library, 1, BSTATUS_UPGRADE}});
  city.deliver(BUILD_COMPLETE_NTF, Building(MainCity_Type_Library, 2));
  EXPECT_EQ(city.at(MainCity_Type_Library).GetBuildLevel(), 2);
  EXPECT_TRUE(UI_HasPageLayer("UI/Building_complete"));
  EXPECT_EQ(Notes("playEffect Sfx_Build_Complete.ogg"), 1);
  EXPECT_NE(zgame::SentPlatformCommands().back().find(R"("eventId":"109")"), std::string::npos);

  city.deliver(BUILD_COMPLETE_NTF, Building(MainCity_Type_Senate, 6));
  EXPECT_TRUE(UI_HasPageLayer("UI/levelup_notice"));
  EXPECT_EQ(Notes("playEffect Sfx_Build_Complete.ogg"), 1) << "also played the sound for the senate, which has a page";

  // A removed building is reported with the same message. It must vanish from the account data and
  // not stay there with level 0.
  city.deliver(BUILD_COMPLETE_NTF, Building(MainCity_Type_Library, 0, BSTATUS_REMOVED));
  EXPECT_FALSE(GetAccountData().GetBuildingInfoById(City::id(MainCity_Type_Library)));
}

TEST(Resources, OnlyListedOnesChange) {
  City city({{MainCity_Type_Senate, 5}, {MainCity_Type_Dungeon}});
  city.deliver(SYNC_RES_NTF, Amount(RES_FOOD, 500));
  city.deliver(SYNC_RES_NTF, Amount(RES_ACTION, 30));
  EXPECT_EQ(AccountData_GetResNumByType(RES_FOOD), 500);
  // The amount rises from 0 to 30, so the gain is shown.
  EXPECT_EQ(Notes("ShowNumberWithAction ActionPoint 30"), 1);
  EXPECT_EQ(Notes("MainMenuBar_RefreshActionPointLastUpdateTime"), 1);

  // A loss of 10 isn't shown as a gain. The number on the page starts from the old 30 and counts
  // down to 20.
  city.deliver(SYNC_RES_NTF, Amount(RES_ACTION, 20));
  EXPECT_EQ(g_Harvest_Res_PerNum[RES_ACTION], 30) << "the number doesn't count down from the old amount";
  EXPECT_EQ(Notes("ShowNumberWithAction ActionPoint -10"), 0);

  // The message names one resource twice, first with 50 and then with 0. The entries apply in
  // order, so the result is 0, and no gain may be announced on the way.
  protocol::SyncResourceInfo points = Amount(RES_REBEL_POINT, 50);
  *points.add_list() = Amount(RES_REBEL_POINT, 0).list(0);
  city.deliver(SYNC_RES_NTF, points);
  EXPECT_EQ(AccountData_GetResNumByType(RES_REBEL_POINT), 0) << "the last amount in the message isn't used";
  EXPECT_FALSE(UI_HasPageLayer("UI/UI_Tips")) << "shows a tip about spent points";
}

TEST(Troops, OnlyTroopsInTheCityCanBeSent) {
  City city;
  protocol::TroopInfo troops;
  // Of 400 soldiers, 250 are at home. Different numbers show which of the lists the page uses.
  for (const auto& [list, count] : {std::pair{troops.mutable_totaltroops(), 400}, {troops.mutable_citytroops(), 250}}) {
    protocol::ProArmyInfo& troop = *list->Add();
    troop.set_armytype(5);
    troop.set_armycount(count);
  }
  city.deliver(TROOP_NTF, troops);
  Soldier_Send_OpenSendPage({});
  const ListView rows = UI_GetListView(UI_GetPageLayerByName("UI/Soldier_SendNew"), "Troops");
  ASSERT_EQ(rows.getItemsCount(), 1);
  // None are chosen yet, and the limit is the number at home.
  EXPECT_EQ(UI_GetText(rows.getItem(0), "Count").getString(), "0/250");
}

TEST(Troops, ListReplacesAllTroops) {
  City city({{MainCity_Type_Barracks}});
  // reason tells why the list was sent. The counts are totals, so new soldiers can be found only
  // by comparison with the list before.
  const auto troops = [](int reason, std::initializer_list<std::pair<int, int>> counts) {
    protocol::TroopInfo info;
    info.set_type(reason);
    info.set_armytype(TROOP_INFANTRY);
    for (const auto& [type, count] : counts) {
      protocol::ProArmyInfo& troop = *info.add_totaltroops();
      troop.set_armytype(type);
      troop.set_armycount(count);
    }
    return info;
  };
  // Returns whether a soldier walks to the parade ground, and waits until the walk has ended.
  const auto somebodyWalks = [&] {
    city.frames(3);
    const bool walks = zgame::CStage::GetInstance().FindTeam(kCityArmy, kFirstWalker)->isVisible;
    // The walk has to be over before the next check, or its soldier would still be visible and be
    // taken for a new one.
    city.run(30);
    return walks;
  };
  City_Cinematic_NormalScript();
  city.deliver(TROOP_NTF, troops(0, {{2, 10}, {1, 10}}));
  // Type 2 came first in the message, but the list is kept in order of type.
  EXPECT_EQ(GetAccountData().GetTroopInfo().GetTotalTroopByIndex(0).GetSubParam().GetInt("ArmyType"), 1);
  EXPECT_FALSE(somebodyWalks());

  // Type 2 grows from 10 to 15, so there are five new soldiers to show.
  city.deliver(TROOP_NTF, troops(1, {{1, 10}, {2, 15}}));  // trained
  EXPECT_TRUE(somebodyWalks());
  // Type 1 grows from 10 to 40, but cured soldiers aren't new. Type 2 isn't listed any more, so
  // its number must be 0 and not the old 15.
  city.deliver(TROOP_NTF, troops(2, {{1, 40}}));  // cured
  EXPECT_FALSE(somebodyWalks());
  EXPECT_EQ(GetAccountData().GetTroopInfo().GetTotlalTroopsNumByType(1), 40);
  EXPECT_EQ(GetAccountData().GetTroopInfo().GetTotlalTroopsNumByType(2), 0);
  // The reason is training again, but 40 soldiers were there before.
  city.deliver(TROOP_NTF, troops(1, {{1, 40}}));
  EXPECT_FALSE(somebodyWalks()) << "soldiers walk although none are new";
}
