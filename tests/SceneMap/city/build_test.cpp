/*
 * Delivers server messages about buildings and their build queues to a City and checks what the
 * player then sees. A building message carries status and level, and a queue message carries the
 * start and end times; both name the building by its id. The tests read the results from the
 * building actors, the user interface and the log of notes.
 */
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "UISystem/UIManager.h"
#include "host/Clock.h"
#include "host/Log.h"
#include "host/ZGUtils.h"
#include "protobuf/building.pb.h"
#include "support/City.h"

// The server first reports a build on a free building site and later its end. The messages about the building and its time
// can arrive in any order.
TEST(Build, CitySceneShowsConstructionFromStartToEnd) {
  for (const bool buildingFirst : {true, false}) {
    City city({{MainCity_Type_Senate, 5}});
    // The site is offered only if the player can pay for the agora, so the resources must be there
    // before the city is entered.
    for (int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) city.own(resource, 1'000'000);
    city.enter();
    // This actor is kept until the end of the pass. The site itself must turn into the building,
    // whichever message comes first.
    const zgame::CMainCityBuilding agora = city.at(MainCity_Type_Agora);
    ASSERT_EQ(agora.GetBuildShowState(), enMainCityBuildingCanBuild);

    protocol::BuildingInfo building;
    // The id joins the two messages: the queue below also has 77, but neither type nor place.
    building.set_id(77);
    building.set_type(MainCity_Type_Agora);
    building.set_pos(City::place(MainCity_Type_Agora));
    building.set_status(BSTATUS_BUILD);
    if (buildingFirst) city.deliver(BUILD_UPDATE_NTF, building);
    protocol::BuildProgNtfInfo builds;
    protocol::BuildingProgInfo& build = *builds.add_progs();
    build.set_id(77);
    build.set_status(BSTATUS_BUILD);
    build.set_progstart(zgame::ServerTime());
    build.set_progend(zgame::ServerTime() + 3'600'000);
    city.deliver(BUILD_PROG_NTF, builds);
    if (!buildingFirst) city.deliver(BUILD_UPDATE_NTF, building);
    EXPECT_EQ(agora.GetBuildShowState(), enMainCityBuildingNormal);
    EXPECT_TRUE(agora.IsInBuildingEffect());
    // The same list is read again after the build has ended, so its one item must be removed from
    // the existing view.
    const ListView queues = UI_GetListView(agora.GetProgressLayer(), 129);
    EXPECT_EQ(queues.getItemsCount(), 1);

    building.set_status(BSTATUS_NORMAL);
    building.set_level(1);
    // A queue message without entries means that no build is running any more. It arrives before
    // the message that completes the building.
    city.deliver(BUILD_PROG_NTF, protocol::BuildProgNtfInfo());
    city.deliver(BUILD_COMPLETE_NTF, building);
    EXPECT_FALSE(agora.IsInBuildingEffect());
    EXPECT_EQ(queues.getItemsCount(), 0);
    EXPECT_EQ(agora.GetBuildLevel(), 1);
    EXPECT_EQ(UI_GetText(zgame::CZGUtils::GetBuildLvNode(building.pos()), zgame::CZGUtils::kGreenLevel).getString(), "1");
  }
}

TEST(Build, NewBarracksShowTheIdleEffect) {
  City city({{MainCity_Type_Senate, 10}});
  protocol::BuildingInfo camp;
  camp.set_id(City::id(MainCity_Type_Barracks));
  camp.set_type(MainCity_Type_Barracks);
  camp.set_pos(City::place(MainCity_Type_Barracks));
  for (const auto& [command, status] : {std::pair{BUILD_UPDATE_NTF, BSTATUS_BUILD}, {BUILD_COMPLETE_NTF, BSTATUS_NORMAL}}) {
    camp.set_status(status);
    // The comparison gives level 0 during construction and level 1 on completion.
    camp.set_level(status == BSTATUS_NORMAL);
    city.deliver(command, camp);
  }
  EXPECT_EQ(city.at(MainCity_Type_Barracks).GetEmptyParticle(), "UI_building_idle.bin");
}

TEST(Build, StartingAnUpgradePlaysNoFinishEffect) {
  City city({{MainCity_Type_Library, 3}});
  protocol::BuildProgNtfInfo builds;
  protocol::BuildingProgInfo& build = *builds.add_progs();
  build.set_id(City::id(MainCity_Type_Library));
  build.set_status(BSTATUS_UPGRADE);
  build.set_progstart(zgame::ServerTime());
  build.set_progend(zgame::ServerTime() + 3'600'000);
  // Only the queue is delivered, with no message about the building's status. It must be enough to
  // show the construction.
  city.deliver(BUILD_PROG_NTF, builds);
  EXPECT_TRUE(city.at(MainCity_Type_Library).IsInBuildingEffect());
  // The note continues with a number after the name, so only its beginning is compared.
  for (const std::string& note : zgame::Notes()) EXPECT_FALSE(note.starts_with("PlayBuildingFinishEffect"));
}

// The player sees the level-up page at once. The city scene shows the new level when the player returns to it.
TEST(Build, EndsWhileThePlayerIsOnTheWorldMap) {
  City city({{MainCity_Type_Senate, 5}});
  GetGameLogicManager().CreateLevelMap(zgame::GameMapLevelType_Wild);
  protocol::BuildingInfo senate;
  senate.set_id(City::id(MainCity_Type_Senate));
  senate.set_type(MainCity_Type_Senate);
  senate.set_pos(City::place(MainCity_Type_Senate));
  senate.set_level(6);
  senate.set_status(BSTATUS_NORMAL);
  city.deliver(BUILD_COMPLETE_NTF, senate);
  EXPECT_TRUE(UI_HasPageLayer("UI/levelup_notice"));
  EXPECT_EQ(GetActorManager().GetMainCityBuildingLen(), 0) << "the world map has no city buildings";
  // No city actor existed when the message came, so level 6 must have been kept outside the scene
  // to appear now.
  city.enter();
  EXPECT_EQ(city.at(MainCity_Type_Senate).GetBuildLevel(), 6);
}
