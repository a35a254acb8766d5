/*
 * Tests the forge, its list of gear and the suits against a simulated city. Messages from the
 * server set the pieces, the materials and the running forge. A test then opens a page, taps its
 * buttons and compares the request that was sent or the state of the controls. Gear IDs join type
 * and quality, so 102 is type 1 in quality 2, while a proto ID such as 5 names one owned piece.
 */
#include "Gear/Forge.h"

#include "Enum/GameState.h"
#include "Gear/Detail.h"
#include "Gear/ForgeList.h"
#include "Gear/GearForge.h"
#include "Gear/Replace.h"
#include "Gear/SuitList.h"
#include "GearGame.h"

namespace {
constexpr char kForge[] = "UI/Gear_Forge", kList[] = "UI/Gear_ForgeList";

// Gives the player everything that the upgrade from 101 to 102 needs, except for the piece itself.
void GatherFor102(GearGame& game) {
  // The first element names std::pair because the type of the list can't be deduced from the inner
  // braces of the others.
  for (const auto& [item, count] : {std::pair(20102, 2), {20202, 2}, {20402, 1}}) game.bag(item, count);
  game.own(RES_WOOD, 100'000);
  GetAccountData().SetFloatParam(Account::EquipBonus, 1);
}
}  // namespace

TEST(GearForge, CountsMaterialsOfLowerQuality) {
  GearGame game;
  struct Case {
    int lowOre, ore;
    bool hasPiece;
    int met;
  };
  // Four ores of the lower quality stand in for one of the needed quality, and the upgrade needs
  // two. So 8 + 0 gives 2 and is enough, 7 + 0 gives 1 and is not, and 4 + 1 gives 1 + 1 = 2.
  for (const Case& test :
       {Case{0, 2, true, 4}, Case{0, 2, false, 3}, Case{8, 0, true, 4}, Case{7, 0, true, 3}, Case{4, 1, true, 4}}) {
    // The amounts are set, not added, so this restores the other materials and the next two lines
    // replace the ore of the previous case.
    GatherFor102(game);
    game.bag(20101, test.lowOre);
    game.bag(20102, test.ore);
    // The delivered list replaces the previous one, so an empty list takes away the piece of the
    // case before.
    game.have(test.hasPiece ? std::vector{game.piece(5, 101)} : std::vector<protocol::ProEquipment>());
    EXPECT_EQ(GearForge_ProgressByGearID(102).met, test.met) << test.lowOre << " " << test.ore;
    EXPECT_EQ(GearForge_ProgressByGearID(102).all, 4);
    EXPECT_EQ(GearForge_CanLvlUp(101), test.met == 4);
    EXPECT_EQ(GearForge_HasCanCompse(), test.met == 4);
  }
  EXPECT_FALSE(GearForge_CanLvlUp(106)) << "the highest quality";
  EXPECT_FALSE(GearForge_CanCompose(9901)) << "no such piece";
}

TEST(GearForge, UpgradesThePieceItWasOpenedFor) {
  GearGame game;
  GatherFor102(game);
  // Both pieces are of gear 101, and piece 6 is equipped. Opening the page by proto ID settles
  // which one is meant, while opening it by gear ID leaves the choice to the forge.
  game.have({game.piece(5, 101), game.piece(6, 101, 1)});
  GearForge_OpenPageByProtoID(5);
  ASSERT_TRUE(game.tap(kForge, "Forge"));
  EXPECT_EQ(game.sent<protocol::EquipUpgrade>(EQUIPMENT_UPGRADE_REQ).id(), 5);
  game.deliver(EQUIPMENT_UPGRADE_ACK, protocol::MaterialCompose());
  EXPECT_FALSE(UI_HasPageLayer(kForge));

  GearForge_OpenPage(102);
  ASSERT_TRUE(game.tap(kForge, "Instant"));
  EXPECT_EQ(game.sent<protocol::EquipUpgrade>(EQUIPMENT_UPGRADE_REQ).id(), 6) << "the equipped one of several pieces";
  EXPECT_TRUE(game.sent<protocol::EquipUpgrade>(EQUIPMENT_UPGRADE_REQ).instant());
  game.deliver(EQUIPMENT_UPGRADE_ACK, protocol::MaterialCompose());

  // One material of each kind in quality 1 is enough to forge a new 101.
  for (const int item : {20101, 20201, 20401}) game.bag(item, 1);
  GearForge_OpenPage(102);
  ASSERT_TRUE(game.tap(kForge, "Quality1"));
  ASSERT_TRUE(game.tap(kForge, "Forge"));
  const auto request = game.sent<protocol::EquipUpgrade>(EQUIPMENT_UPGRADE_REQ);
  EXPECT_EQ(request.type(), EQUIP_COMPOSE);
  // The request carries the type alone, 101 / 100 = 1. It has no piece ID, since a new piece is
  // made and none is used up.
  EXPECT_EQ(request.equipid(), 1);
  EXPECT_FALSE(request.has_id());
}

TEST(GearForge, HidesUpgradeButtonDuringUpgrade) {
  GearGame game;
  GatherFor102(game);
  game.have({game.piece(5, 101)});
  // First the forge is idle, then it is working on the very piece that the page shows.
  for (const int raised : {0, 5}) {
    game.forge(raised, 0);
    Gear_RuneInfoREQ(5);
    game.tell(5, {});
    EXPECT_EQ(game.at("UI/Gear_Rune", "Upgrade").isVisible(), !raised);
    EXPECT_EQ(game.at("UI/Gear_Rune", "Shine").isVisible(), !raised);
  }
}

TEST(GearForge, MissingResourcesAllowOnlyInstantForging) {
  GearGame game;
  GatherFor102(game);
  game.have({game.piece(5, 101)});
  // The upgrade costs 4000 wood, so this is one short. The button for instant forging stays
  // enabled, because it doesn't depend on having the resources.
  game.own(RES_WOOD, 3999);
  GearForge_OpenPage(102);
  EXPECT_FALSE(game.at(kForge, "Forge").isEnabled());
  EXPECT_TRUE(game.at(kForge, "Instant").isEnabled());
  game.own(RES_WOOD, 4000);
  // The open page judges its buttons again when it is told about the change.
  Resources_Changed();
  EXPECT_TRUE(game.at(kForge, "Forge").isEnabled());
}

TEST(GearForge, LateConfirmationDoesNotCancelAnotherForge) {
  GearGame game;
  game.have({game.piece(5, 101)});
  game.forge(5, 0);
  // The forge was given piece 5 of gear 101, and the lookup answers with what it will become, 102.
  EXPECT_EQ(GearForge_GetCurrInForgeGearID(), 102);
  GearForge_OpenPage(102);
  ASSERT_TRUE(game.tap(kForge, "Cancel"));
  // The question about cancelling is still open while its forge ends and another one starts. The
  // later yes belongs to the old forge, so no request may go out.
  game.forge(0, 0);
  EXPECT_EQ(GearForge_GetCurrInForgeGearID(), -1);
  game.forge(0, 3);
  // A new piece is given by its type, and it starts in quality 1: type 3 becomes gear 301.
  EXPECT_EQ(GearForge_GetCurrInForgeGearID(), 301);
  ASSERT_TRUE(game.ok());
  EXPECT_FALSE(game.wasSent(EQUIPMENT_UPGRADE_CACEL_REQ));

  game.run(1);  // until the animation of the materials has ended
  // Asked again, now about the forge that is running, the same answer does send the request.
  ASSERT_TRUE(game.tap(kForge, "Cancel"));
  ASSERT_TRUE(game.ok());
  EXPECT_TRUE(game.wasSent(EQUIPMENT_UPGRADE_CACEL_REQ));
}

TEST(GearForge, FinishedPieceDoesNotOpenOverABattle) {
  for (const int scene : {enGameState_MainCity, enGameState_GeneralBattle}) {
    GearGame game;
    game.have({game.piece(5, 101)});
    game.forge(5, 0);
    GetGameLogicManager().PutInState(scene);
    // The piece already has its new quality when the completion arrives, so a page opened by that
    // message shows the finished piece.
    game.change(EQUIPMENT_CHANGED, game.piece(5, 102));
    protocol::SingleInt32 done;
    done.set_id(5);
    game.deliver(EQUIPMENT_COMPLETE_NTF, done);
    EXPECT_TRUE(UI_HasPageLayer("UI/Building_complete"));
    // The notice appears in both scenes, but the runes are requested in the city alone. Without
    // that request the answer below opens no page over the battle.
    EXPECT_EQ(game.wasSent(RUNE_INFO_REQ), scene == enGameState_MainCity);
    game.tell(5, {});
    EXPECT_EQ(UI_HasPageLayer("UI/Gear_Rune"), scene == enGameState_MainCity);
  }
}

TEST(GearForgeList, ShowsOwnedGearAndFiltersByBonus) {
  GearGame game;
  game.have({game.piece(5, 101), game.piece(6, 101), game.piece(7, 701)});
  for (const int item : {20101, 20201, 20401}) game.bag(item, 1);
  Gear_SwitchToForgeList();
  const auto row = [&](int place) {
    return ListView(game.at(kList, "List")).getItem(2 * place);
  };  // each piece has a second row with its bonuses
  // Two pieces of gear 101 share one row with their count. The third row is gear that the player
  // lacks but has the materials for, until one of them is taken away.
  EXPECT_EQ(UI_GetText(row(0), "OwnCount").getString(), "2");
  EXPECT_EQ(UI_GetText(row(1), "Status").getString(), "LC_HERO_Hero_Information_1");
  EXPECT_EQ(UI_GetText(row(2), "Status").getString(), "LC_COMMON_Can_be_forged");
  game.bag(20401, 0);
  Items_Changed();
  EXPECT_EQ(UI_GetText(row(2), "Status").getString(), "LC_COMMON_not_owned");

  ASSERT_TRUE(game.tap(kList, "AllTypes"));
  ASSERT_TRUE(UI_HasPageLayer("UI/Gear_Filter")) << "all types need a bonus to filter by";
  const ListView buffs(game.at("UI/Gear_Filter", "List"));
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(buffs.getItem(2), "Choose")));  // bonus 103
  ASSERT_TRUE(game.tap("UI/Gear_Filter", "Confirm"));
  EXPECT_EQ(Gear_GetFilterType().size(), 6u);
  EXPECT_EQ(Gear_GetFilterBuff(), (std::vector{103}));
  EXPECT_EQ(UI_GetText(row(0), "Name").getString(), "LC_EQUIP_Gear_1");
  EXPECT_EQ(UI_GetText(row(1), "Name").getString(), "LC_EQUIP_Gear_5");

  ASSERT_TRUE(game.tap(kList, "Back"));
  EXPECT_TRUE(Gear_GetFilterBuff().empty());
  // Two bonuses are one short for all types, so the list falls back to type 1. On the filter page
  // above, a single bonus was enough.
  Gear_SwitchToForgeList(9, {101, 102});
  EXPECT_EQ(Gear_GetFilterType(), (std::vector{1})) << "opening the list with all types needs three bonuses";
}

TEST(GearSuits, ListsOneSuitByQuality) {
  GearGame game;
  Gear_SwitchToSuitList();
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(ListView(game.at("UI/Gear_Suit", "List")).getItem(1), "View")));
  // The handle stays valid while the quality changes, because the page fills the same list again.
  const ListView list(game.at("UI/Gear_SuitList", "List"));
  EXPECT_EQ(UI_GetText(list.getItem(0), "Name").getString(), "LC_EQUIP_Gear_7");
  ASSERT_TRUE(game.tap("UI/Gear_SuitList", "Quality3"));
  EXPECT_EQ(list.getItemsCount(), 12);
  EXPECT_EQ(UI_GetText(list.getItem(0), "Level").getColor(), (zgame::Color{61, 47, 36}));
  ASSERT_TRUE(game.tap("UI/Gear_SuitList", "Quality4"));
  EXPECT_EQ(UI_GetText(list.getItem(0), "Level").getColor(), (zgame::Color{176, 0, 1})) << "above the god's level";
}
