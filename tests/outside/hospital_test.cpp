/*
 * Heals wounded soldiers in an Online game and checks cost, choice, help from allies and the
 * soldiers' return. The last test uses a City to check which soldiers a camp level unlocks.
 */
#include "practice/Hospital.h"
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "host/AccountData.h"
#include "outside/Harvest.h"
#include "protobuf/building.pb.h"
#include "support/City.h"
#include "support/Online.h"

// Covers everything from the bubble above the hospital to soldiers who can march again.
TEST(Hospital, TreatsTheWounded) {
  Online game;
  ASSERT_TRUE(game.enterCity());
  const zgame::CTroopInfo& troops = GetAccountData().GetTroopInfo();
  const int64_t before = troops.GetTotlalTroopsNumByType(1);
  EXPECT_EQ(GetAccountData().GetRepairInfo().GetRepairLen(), 1);
  Harvest_Res_EventOpenHospital();
  game.run(1);
  // The 30 wounded cost one food and one iron each. The same 30 are added to the troops at the
  // end.
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName("UI/Hospital_Repair"), "Cost").getString(), "Food 30, Iron 30");
  const int64_t food = AccountData_GetResNumByType(RES_FOOD);
  ASSERT_TRUE(game.tap("UI/Hospital_Repair", "Heal"));
  game.run(1);
  EXPECT_EQ(AccountData_GetResNumByType(RES_FOOD), food - 30);
  EXPECT_TRUE(game.tap("UI/Hospital_Repair", "AskAllies"));
  EXPECT_FALSE(game.tap("UI/Hospital_Repair", "AskAllies")) << "the allies were asked twice";
  // The treatment takes 30 s but the limit is 15, so the soldiers can only be back in time if the
  // help shortened it.
  EXPECT_TRUE(game.until([&] { return troops.GetTotlalTroopsNumByType(1) > before; }, 15))
      << "the help of allies didn't shorten the 30 s";
  EXPECT_EQ(troops.GetTotlalTroopsNumByType(1), before + 30);
  EXPECT_EQ(GetAccountData().GetRepairInfo().GetRepairLen(), 0);
  EXPECT_FALSE(game.tap("UI/Hospital_Repair", "Heal")) << "can heal although nobody is wounded";
}

// Soldiers that the player doesn't choose keep waiting and cost nothing.
TEST(Hospital, TreatsOnlyChosenSoldiers) {
  constexpr char kPage[] = "UI/Hospital_Repair";
  Online game;
  ASSERT_TRUE(game.enterCity());
  // This is a reference to the server's own data, so the checks at the end see what the server did
  // with the request.
  protocol::RepairFactoryInfo& hospital = practice::HospitalOf(game.server.world.roles.begin()->second);
  // Adds a second group of 10 soldiers at index 1, behind the 30 already waiting.
  hospital.add_pendinglist()->set_armytype(2);
  hospital.mutable_pendinglist(1)->set_armycount(10);
  game.deliver(REPAIR_NTF, hospital);
  Harvest_Res_EventOpenHospital();
  const auto choose = [&](int row) {
    return zgame::Screen_Tap(UI_Find(UI_GetListView(UI_GetPageLayerByName(kPage), "Wounded").getItem(row), "Choose"));
  };
  // "Choose" switches a row on or off. Both groups are chosen at first, so these taps leave none.
  EXPECT_TRUE(choose(0) && choose(1));
  EXPECT_FALSE(game.tap(kPage, "Heal")) << "can heal although no soldier is chosen";
  EXPECT_TRUE(game.tap(kPage, "All"));
  // After "All" this tap takes out the 30 soldiers of row 0, and only the 10 of row 1 are treated.
  EXPECT_TRUE(choose(0));
  EXPECT_TRUE(game.tap(kPage, "Heal"));
  game.run(1);
  ASSERT_EQ(hospital.repairinglist_size(), 1);
  EXPECT_EQ(hospital.repairinglist(0).armycount(), 10);
  EXPECT_EQ(hospital.pendinglist(0).armycount(), 30);
}

TEST(SoldierCamp, HigherLevelsUnlockBetterSoldiers) {
  City city({{MainCity_Type_Barracks, 3}});
  EXPECT_FALSE(IsWarriorBlocked(1));
  EXPECT_TRUE(IsWarriorBlocked(5)) << "of the next level";
  EXPECT_TRUE(IsWarriorBlocked(2)) << "of another camp";
  // Raising the camp by one level unlocks soldier 5, which was blocked at level 3.
  city.put({MainCity_Type_Barracks, 4});
  EXPECT_FALSE(IsWarriorBlocked(5));
}
