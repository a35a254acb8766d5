/*
 * Checks the lists of titans and the values derived from them: which titans are owned, composable
 * or missing, their order, their power, their repairs in the city and the hints for possible
 * upgrades. The tests mostly call the functions directly instead of reading pages. They depend on
 * the sequence of a login, in which the items come first and the list of titans then fixes who can
 * be composed. Later messages add or change single titans.
 */
#include "Enum/Progress.h"
#include "Titan/Growth.h"
#include "core/Module.h"
#include "host/ProgManager.h"
#include "outside/SpeedUp.h"
#include "support/Tables.h"
#include "support/Titans.h"

namespace {
std::vector<int> Ids(const TitanList& list) {
  std::vector<int> ids;
  for (const Titan& titan : list) ids.push_back(titan.id());
  return ids;
}
}  // namespace

TEST(TitanRoster, ListsOwnComposableAndOtherTitans) {
  Titans game;
  // Before the server has sent the list, the feature counts as unavailable.
  EXPECT_FALSE(Titan_IsSystemAvailable());
  game.have(game.piecesOf(6), 20);
  // One piece fewer than the 20 that are needed, so titan 8 belongs to the missing ones.
  game.have(game.piecesOf(8), 19);
  game.owns({game.make(2), game.make(4)});
  EXPECT_EQ(Ids(Titan_GetReadyToComposeList()), std::vector{6});
  game.have(game.piecesOf(8), 20);
  EXPECT_EQ(Ids(Titan_GetReadyToComposeList()), std::vector{6}) << "the lists don't change after the login";
  const std::vector<int> missing = Ids(Titan_GetNotOwnList());
  EXPECT_EQ(missing.front(), 3) << "the best first";
  // Of the ten titans, two are owned and one is composable. Titan 8 is still among the other
  // seven.
  EXPECT_EQ(missing.size(), 7u);

  // Information about an unknown titan adds it to the player's own and removes it from the
  // composable ones.
  game.deliver(TITAN_INFO_NTF, game.make(6, 1, 1));
  EXPECT_TRUE(UI_HasPageLayer("UI/Titan_GetNew"));
  protocol::ProTitanList again;
  *again.add_list() = game.make(3);
  // This list contains titan 3 alone. It must extend the known titans, not replace them, and new
  // ones go to the end.
  game.deliver(TITAN_LIST_NTF, again);
  EXPECT_EQ(Ids(Titan_GetOwnList()), (std::vector{2, 4, 6, 3}));
  EXPECT_TRUE(Titan_GetReadyToComposeList().empty());
  EXPECT_EQ(Titan_GetNotOwnTitanCnt(), 6);
  reload_script_files();
  EXPECT_EQ(Titan_GetOwnTitanCnt(), 0) << "a logout must clear the list";
}

TEST(TitanRoster, ATitanWithoutCostsCanBeComposed) {
  Titans game;
  Tables tables;
  // EnhanceCost is empty in this row. No cost must mean that nothing is missing, rather than that
  // the titan can't be had.
  tables.load(DataFileTitanBase, zgame::enDateKeyType_oneKey,
              "ID,Type,Name,PiecesID,EnhanceCost,Titan_Skill\n1,4,a,5101,,301#302\n");
  // The table has to be replaced before this, since the login builds the lists from it.
  game.owns({});
  EXPECT_EQ(Titan_GetReadyToComposeTitanCnt(), 1);
}

TEST(TitanRoster, SortsOwnTitansByTheOrderThenById) {
  Titans game;
  // Titans 4 and 1 share their level, and titans 3 and 1 share their stars and power. Those ties
  // must be settled by the lower ID, although the server sends 4, 3, 1.
  protocol::BaseTitanInfo strong = game.make(4, 30, 1), weak = game.make(3, 10, 3), equal = game.make(1, 30, 3);
  strong.set_power(9000);
  for (protocol::BaseTitanInfo* titan : {&weak, &equal}) titan->set_power(500);
  game.owns({strong, weak, equal});
  for (const auto& [order, ids] : {std::pair{TitanOrder::ByPower, std::vector{4, 1, 3}},
                                   {TitanOrder::ByQuality, std::vector{3, 1, 4}},
                                   {TitanOrder::ByLevel, std::vector{1, 4, 3}},
                                   {TitanOrder::ByStars, std::vector{1, 3, 4}},
                                   {TitanOrder::ById, std::vector{1, 3, 4}}}) {
    Titan_SortOwnList(order);
    EXPECT_EQ(Ids(Titan_GetOwnList()), ids) << static_cast<int>(order);
  }
}

TEST(TitanRoster, PowerDependsOnStaminaAndNeedsTableRows) {
  Titans game;
  protocol::BaseTitanInfo titan = game.make(2, 10, 2);
  // The titan has full stamina at this point, so its value is also the maximum.
  const int64_t whole = Titan_CalculatePower(titan), most = titan.curstamina();
  ASSERT_GT(whole, 0);
  titan.add_skill()->set_skillid(301);
  titan.mutable_skill(0)->set_skilllv(1);
  // A skill adds the power of its own table row for the given level.
  EXPECT_EQ(Titan_CalculatePower(titan) - whole, GetGameData(DataFileTitanskillAdvance, 301, 1).GetInt("Power"));
  titan.clear_skill();
  titan.set_curstamina(1);
  // Power shrinks in proportion to stamina. With a power of 1000 and a maximum of 300, one point
  // would leave 1299 / 300 = 4 rather than 3, so a living titan keeps at least 1.
  EXPECT_EQ(Titan_CalculatePower(titan), (whole + most - 1) / most) << "rounded up";
  titan.set_curstamina(0);
  EXPECT_EQ(Titan_CalculatePower(titan), 0);
  titan.set_curstamina(static_cast<int>(most));
  // No table row exists for 99 stars, and the result must then be 0 despite full stamina.
  titan.set_starlv(99);
  EXPECT_EQ(Titan_CalculatePower(titan), 0);
}

TEST(TitanRoster, ShowsARepairInTheCity) {
  Titans game;
  protocol::BaseTitanInfo titan = game.make(2);
  // A single missing point is enough to count as damaged.
  titan.set_curstamina(titan.curstamina() - 1);
  titan.mutable_prog()->set_progstart(GetCurrServerTime());
  titan.mutable_prog()->set_progend(GetCurrServerTime() + 60'000);
  game.owns({titan, game.make(3)});
  EXPECT_TRUE(Titan_HasRepairTitan() && Titan_HasRepairProg());
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_TitanRepair), 1);
  // Opens the page for speeding up this repair. It must close by itself when the repair ends,
  // because there is nothing left to speed up.
  SpeedUp_OpenSpeedUpPage(enProgType_TitanRepair, 0);
  game.deliver(TITAN_INFO_NTF, game.make(2));
  EXPECT_FALSE(UI_HasPageLayer("UI/ui_SpeedUpList"));
  EXPECT_FALSE(Titan_HasRepairTitan() || Titan_HasRepairProg());
  EXPECT_EQ(GetProgManager().GetProgDataCount(enProgType_TitanRepair), 0);
}

TEST(TitanGrowth, ShowsWhichUpgradesArePossibleNow) {
  Titans game;
  game.owns({game.make(1, 10, 1), game.make(2, 10, 2)});
  EXPECT_FALSE(TitanDetail_SubTabShowLevelUpTips(Titan_Get(1))) << "one star allows no more than ten levels";
  // Titan 2 has two stars and may go beyond level 10, but the item for it is still missing.
  EXPECT_FALSE(TitanDetail_SubTabShowLevelUpTips(Titan_Get(2)));
  game.have(4504, 1);
  EXPECT_TRUE(TitanDetail_SubTabShowLevelUpTips(Titan_Get(2)));
  EXPECT_FALSE(TitanDetail_SubTabShowLevelUpTips(Titan_Get(1)));
  EXPECT_FALSE(TitanDetail_SubTabShowLevelUpTips(Titan_Get(4))) << "the player doesn't own this titan";

  const TitanStarCost cost = Titan_CostOfStar(Titan_Get(2), 3);
  game.have(cost.pieces.id, static_cast<int>(cost.pieces.count));
  // One item short of the price, so the hint must wait for the last one.
  game.have(cost.extra.id, static_cast<int>(cost.extra.count) - 1);
  EXPECT_FALSE(TitanDetail_SubTabShowStarUpTips(Titan_Get(2)));
  game.have(cost.extra.id, static_cast<int>(cost.extra.count));
  EXPECT_TRUE(TitanDetail_SubTabShowStarUpTips(Titan_Get(2)));
  // Makes sure that the price can't be the reason for the missing hint below.
  for (const int item : {cost.pieces.id, cost.extra.id}) game.have(item, 100'000);
  game.deliver(TITAN_INFO_NTF, game.make(2, 10, Titan_MostStars(Titan_Get(2)) - 1));
  EXPECT_FALSE(TitanDetail_SubTabShowStarUpTips(Titan_Get(2))) << "the step to the highest star has no red dot";
}
