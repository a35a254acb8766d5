/*
 * Checks the page for repairing titans and the immediate repair with soldiers. Damaged logs in
 * with two damaged titans and a whole one, opens the repair page, and builds the titan messages
 * that report progress. The tests then alternate between taps and such messages, because the
 * server can finish a repair while the page or one of its dialogs is open. The page has to follow
 * with its list, selection, buttons and prices.
 */
#include "Titan/Repair.h"
#include "Enum/Item.h"
#include "Enum/Titan.h"
#include "Titan/Detail.h"
#include "Titan/Stamina.h"
#include "support/Titans.h"

namespace {
constexpr char kPage[] = "UI/Titan_RepairBuilding", kDialog[] = "UI/ui_messageBox";

// Both bonus values start at 1 and the resources are plentiful, so a test can change one of them
// and attribute the effect to it. Titan 4 is whole and must not be listed.
struct Damaged : Titans {
  Damaged() {
    GetAccountData().SetFloatParam(Account::TitanRepairBonus, 1);
    GetAccountData().SetFloatParam(Account::TitanRepairResDecrease, 1);
    for (const int resource : {RES_FOOD, RES_WOOD, RES_IRON, RES_COIN}) own(resource, 1'000'000);
    owns({lacks(2, 20), lacks(3, 40), make(4)});
    Titan_OpenRepairBuildingPage();
  }
  // Takes a titan with full stamina and subtracts the given amount, so lacks(3, 40) is 40 below
  // the maximum.
  static protocol::BaseTitanInfo lacks(int id, int stamina) {
    protocol::BaseTitanInfo titan = make(id);
    titan.set_curstamina(titan.curstamina() - stamina);
    return titan;
  }
  // The repair is exactly half done: it began 30 seconds ago and has 30 seconds to go. The stamina
  // is still the value from its start.
  static protocol::BaseTitanInfo repaired(int id, int stamina) {
    protocol::BaseTitanInfo titan = lacks(id, stamina);
    titan.mutable_prog()->set_progstart(GetCurrServerTime() - 30'000);
    titan.mutable_prog()->set_progend(GetCurrServerTime() + 30'000);
    return titan;
  }
  static ListView list() { return UI_GetListView(UI_GetPageLayerByName(kPage), "List"); }
  protocol::TitanRepair asked() const { return sent<protocol::TitanRepair>(TITAN_REPAIR_REQ); }
};
}  // namespace

TEST(TitanRepair, ListsDamagedTitansAndRepairsTheSelectedOne) {
  Damaged game;
  ASSERT_EQ(game.list().getItemsCount(), 2);
  // The second row belongs to titan 2, although the login list names it first.
  ASSERT_TRUE(game.touch(game.list().getItem(1), "Choose"));
  ASSERT_TRUE(game.tap(kPage, "Repair"));
  EXPECT_EQ(game.asked().id(), 2);
  EXPECT_EQ(game.asked().type(), TITAN_REPAIR_PROG);
  game.deliver(TITAN_REPAIR_ACK, game.asked());

  // A titan with full stamina means that its repair has ended, so its row must go.
  game.deliver(TITAN_INFO_NTF, game.make(2));
  EXPECT_EQ(game.list().getItemsCount(), 1);
  // Otherwise the next check could be met by the earlier request.
  game.forgetSent();
  ASSERT_TRUE(game.tap(kPage, "Repair"));
  EXPECT_EQ(game.asked().id(), 3) << "a repaired titan must not stay selected";
  game.deliver(TITAN_INFO_NTF, game.make(3));
  EXPECT_TRUE(game.control(kPage, "Empty").isVisible());
  EXPECT_FALSE(game.control(kPage, "Costs").isVisible());
}

TEST(TitanRepair, StaminaGrowsDuringARepairUpToTheMaximum) {
  Damaged game;
  const int most = game.most(3, 10);
  game.deliver(TITAN_INFO_NTF, game.repaired(3, 40));
  const Node body = game.control(kPage, "Body");
  const auto shown = [&] { return ToInteger(Text(UI_GetNode(body, "Amount")).getString()); };
  // Half of the time has passed, so 20 of the 40 missing points are already shown as repaired.
  EXPECT_EQ(shown(), most - 20);
  // Goes well past the end. Without a limit, 90 of 60 seconds would restore 60 points and show 20
  // more than the maximum.
  game.run(60);
  Titan_RefreshRepairBuildingPage();
  EXPECT_EQ(shown(), most) << "the server hasn't sent the end of the repair yet";
}

TEST(TitanRepair, HidesTheRepairTextWhenNoTitanIsDamaged) {
  Damaged game;
  game.deliver(TITAN_INFO_NTF, game.make(2));
  // Titan 3 is the only damaged one left and is being repaired, so the text is visible before the
  // last message removes the titan.
  game.deliver(TITAN_INFO_NTF, game.repaired(3, 40));
  EXPECT_TRUE(game.control(kPage, "RepairRuns").isVisible());
  game.deliver(TITAN_INFO_NTF, game.make(3));
  EXPECT_TRUE(game.control(kPage, "Empty").isVisible());
  EXPECT_FALSE(game.control(kPage, "RepairRuns").isVisible());
}

TEST(TitanRepair, RepairsOneTitanAtATimeAndIgnoresALateCancel) {
  Damaged game;
  game.deliver(TITAN_INFO_NTF, game.repaired(3, 40));
  // Titan 3 is already being repaired, so choosing titan 2 and tapping the button must open a
  // dialog instead of sending a request.
  ASSERT_TRUE(game.touch(game.list().getItem(1), "Choose"));
  ASSERT_TRUE(game.tap(kPage, "Repair"));
  EXPECT_FALSE(game.wasSent(TITAN_REPAIR_REQ));
  game.run(1);
  ASSERT_TRUE(game.tap(kDialog, "Left"));

  ASSERT_TRUE(game.tap(kPage, "Cancel"));
  // The repair ends between the question and the answer. Confirming must then send nothing, as
  // there is no repair left to cancel.
  game.deliver(TITAN_INFO_NTF, game.make(3));
  game.run(1);
  ASSERT_TRUE(game.tap(kDialog, "Right"));
  EXPECT_FALSE(game.wasSent(TITAN_REPAIR_REQ)) << "the repair ended while the dialog was open";
}

TEST(TitanRepair, DiamondPriceCoversTimeAndMissingResources) {
  Damaged game;
  const auto diamonds = [&] { return ToInt(game.text(kPage, "Diamonds")); };
  // All resources are available here, so this price is for the time alone and serves as the basis
  // for both comparisons.
  const int forTime = diamonds();
  EXPECT_TRUE(game.control(kPage, "Repair").isEnabled());
  game.own(RES_FOOD, 0);
  // The balance was changed directly, so the page has to be told about it.
  Resources_Changed();
  EXPECT_FALSE(game.control(kPage, "Repair").isEnabled());
  EXPECT_GT(diamonds(), forTime);
  game.own(RES_FOOD, 1'000'000);
  // Half the value must shorten the repair and thereby lower its price.
  GetAccountData().SetFloatParam(Account::TitanRepairBonus, 0.5);
  Bonuses_Changed();
  EXPECT_LT(diamonds(), forTime);
  protocol::BaseTitanInfo away = game.lacks(3, 40);
  // Any status other than being in the city will do.
  away.set_status(HERO_IN_CITY + 1);
  game.deliver(TITAN_INFO_NTF, away);
  EXPECT_FALSE(game.control(kPage, "AtOnce").isEnabled()) << "the titan isn't in the city";
}

TEST(TitanStamina, SoldiersRepairATitanAtOnce) {
  constexpr char kAtOnce[] = "UI/Titan_RepairImm";
  Damaged game;
  const auto price = GetEntries(GetGameData(DataFileTitanBase, 3).GetChar("TitanFix"))[1];
  // The second entry of TitanFix gives the kind of soldier and the number needed for each point of
  // stamina. At 3 soldiers a point, the 40 missing points would cost 120.
  const int soldier = ToInt(price[1]), needed = 40 * ToInt(price[2]);
  GetAccountData().GetTroopInfo().AddCityTroops(soldier, needed - 1);
  TitanDetail_OpenImmIRepairPage(3);
  EXPECT_FALSE(game.control(kAtOnce, "Confirm").isVisible());
  // Starts again from zero. Adding to the earlier soldiers would give nearly twice the amount and
  // wouldn't show that the exact number is enough.
  GetAccountData().GetTroopInfo().ClearTroopInfoData();
  GetAccountData().GetTroopInfo().AddCityTroops(soldier, needed);
  Troops_Changed();
  ASSERT_TRUE(game.tap(kAtOnce, "Confirm"));
  EXPECT_EQ(game.asked().id(), 3);
  // The missing type distinguishes this request from the one that starts a timed repair.
  EXPECT_FALSE(game.asked().has_type());
}
