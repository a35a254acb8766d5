/*
 * Tests the pages for worn gear, replacement, details, storeroom and plans, and the text of
 * bonuses. The tests deliver gear to a GearGame, open a page and tap it, then compare the requests
 * and what the controls show. Several of them change the data while a page or dialog is open,
 * since an open page must follow the data and a dialog must keep to the piece it asked about.
 */
#include "Gear/GearBuffs.h"
#include "Gear/GearHero.h"
#include "Gear/Plans.h"
#include "Gear/Replace.h"
#include "Gear/Storeroom.h"
#include "GearGame.h"
#include "protobuf/account.pb.h"
#include "protobuf/gear3.pb.h"
#include "support/Tables.h"

namespace {
constexpr char kHero[] = "UI/Gear_HeroPage", kReplace[] = "UI/Gear_Replacement", kDetail[] = "UI/Gear_Rune",
               kBag[] = "UI/Gear_Bag";

// Joins name and value of each row in the order of the list, so a comparison also checks how the
// bonuses are sorted.
std::vector<std::string> Lines(const Node& list) {
  std::vector<std::string> lines;
  for (const Node& row : ListView(list).getItems())
    lines.push_back(UI_GetText(row, "Name").getString() + " " + UI_GetText(row, "Value").getString());
  return lines;
}
}  // namespace

TEST(Gear, ComparesBonusesWithTheEquippedPiece) {
  GearGame game;
  protocol::ProEquipment worn = game.piece(5, 102, 1), other = game.piece(6, 701);
  game.buff(worn, 101, 500);
  game.buff(worn, 103, 200);
  game.buff(other, 101, 300);
  game.buff(other, 104, 100);
  // The equipped piece comes last in the message, so its place at the front of the page can't come
  // from the order of delivery.
  game.have({other, worn});
  GearHero_ReplaceOpen(1);
  EXPECT_EQ(Lines(game.at(kReplace, "Buffs")), (std::vector<std::string>{"LC_BUFF_101 +5%", "LC_BUFF_103 +2%"}))
      << "the equipped piece is selected first";
  const ListView list(game.at(kReplace, "List"));
  ASSERT_TRUE(zgame::Screen_Tap(list.getItem(0).getChildByTag(2)));
  // Amounts are hundredths of a percent. Bonus 101 goes from 500 to 300, which is -2%, 104 is new
  // with +1%, and 103 is lost with -2%. The bonuses of the chosen piece come first, then those
  // that just the worn piece has.
  EXPECT_EQ(Lines(game.at(kReplace, "Buffs")),
            (std::vector<std::string>{"LC_BUFF_101 -2%", "LC_BUFF_104 +1%", "LC_BUFF_103 -2%"}));
  ASSERT_TRUE(game.tap(kReplace, "Wear"));
  EXPECT_EQ(game.sent<protocol::EquipWear>(EQUIPMENT_WEAR_REQ).id(), 6);
  EXPECT_EQ(game.sent<protocol::EquipWear>(EQUIPMENT_WEAR_REQ).pos(), 1);
}

TEST(Gear, PieceAboveTheGodsLevelCanOnlyBeTakenOff) {
  // Position 0 means that the piece lies in the storeroom, 1 that it is worn.
  for (const int position : {0, 1}) {
    GearGame game;                              // the god's level is 10
    game.have({game.piece(5, 104, position)});  // the piece needs level 15
    GearHero_ReplaceOpen(1);
    ASSERT_TRUE(game.tap(kReplace, "Wear"));
    EXPECT_EQ(game.wasSent(EQUIPMENT_WEAR_REQ), position == 1);
    if (position) game.deliver(EQUIPMENT_WEAR_ACK, protocol::EquipWear());
    Gear_RuneInfoREQ(5);
    game.tell(5, {});
    // Clears the request from the replacement page, so that the next check sees what the detail
    // page sends.
    game.forgetSent();
    ASSERT_TRUE(game.tap(kDetail, "Wear"));
    EXPECT_EQ(game.wasSent(EQUIPMENT_WEAR_REQ), position == 1);
  }
}

TEST(Gear, PositionShowsItsLockAndAvailableGear) {
  GearGame game;
  // Lowers the temple from level 12 to 2, which leaves the fifth position locked.
  game.put({MainCity_Type_Temple, 2});
  game.have({game.piece(5, 101, 1), game.piece(6, 202), game.piece(7, 304)});
  GearHero_OpenPage();
  struct Case {
    int position;
    bool locked, offers;
    const char* opens;
  };
  // Position 1 is taken. Position 2 is free and piece 202 fits it. Position 3 has a piece too, but
  // 304 can't be offered as wearable, though its page still opens. Nothing is owned for position
  // 4, so a question appears, and position 5 just gives a hint.
  for (const Case& test : {Case{1, false, false, kReplace}, Case{2, false, true, kReplace}, Case{3, false, false, kReplace},
                           Case{4, false, false, "UI/ui_messageBox"}, Case{5, true, false, "UI/UI_Tips"}}) {
    const Node place = game.at(kHero, "Position" + std::to_string(test.position));
    EXPECT_EQ(UI_GetNode(place, "Lock").isVisible(), test.locked) << test.position;
    EXPECT_EQ(UI_GetNode(place, "Add").isVisible(), test.offers) << test.position;
    ASSERT_TRUE(zgame::Screen_Tap(place));
    EXPECT_TRUE(UI_HasPageLayer(test.opens)) << test.position;
    // Several positions open the same page, so it is closed before the next one is tapped.
    for (const char* page : {kReplace, "UI/UI_Tips"}) UI_ClosePageLayerByName(page);
    if (test.position == 4) ASSERT_TRUE(game.answer("UI/ui_messageBox", "Left"));
    game.run(0.5);
  }
}

TEST(Gear, DissolvesOnlyTheConfirmedPiece) {
  GearGame game;
  game.have({game.piece(5, 101), game.piece(6, 102)});
  Gear_RuneInfoREQ(5);
  game.tell(5, {});
  ASSERT_TRUE(game.tap(kDetail, "Decompose"));
  Gear_RuneInfoREQ(6);  // behind the dialog, the page changes to another piece, as it does when the forge has finished one
  game.tell(6, {});
  ASSERT_TRUE(game.ok());
  // The dialog keeps the piece it asked about. Taking the ID from the page at this point would
  // dissolve piece 6.
  EXPECT_EQ(game.sent<protocol::SingleInt32>(EPUIP_DECOMPOSE_REQ).id(), 5);
  EXPECT_TRUE(UI_HasPageLayer(kDetail)) << "the page shows another piece, which still exists";
  // The piece disappears from the data before the answer arrives, so the page must not look it up
  // again when it handles the answer.
  game.change(EQUIPMENT_GONE, game.piece(5, 101));
  game.deliver(EPUIP_DECOMPOSE_ACK, protocol::ProItemInfo());
  game.change(EQUIPMENT_CHANGED, game.piece(6, 102, 1));
  game.deliver(EQUIPMENT_WEAR_ACK);
  EXPECT_TRUE(game.at(kDetail, "Worn").isVisible()) << "the open page refreshes";
  // This answer concerns a piece that is gone by now, and the page must still show a name
  // afterwards.
  game.tell(5, {});
  EXPECT_EQ(game.text(kDetail, "Name"), "LC_EQUIP_Gear_1");
}

TEST(Gear, StoreroomShowsPiecesBeyondItsCapacity) {
  GearGame game;
  // Six pieces are delivered with a capacity of five, so the sixth needs a cell beyond the
  // capacity.
  game.have({game.piece(1, 101), game.piece(2, 201), game.piece(3, 301), game.piece(4, 401), game.piece(5, 501),
             game.piece(6, 601)},
            5);
  Gear_SwithToBag();
  const ListView list(game.at(kBag, "List"));
  ASSERT_EQ(list.getItemsCount(), 3) << "two rows with five cells, and the row that buys more cells";
  EXPECT_TRUE(list.getItem(1).getChildByTag(1).isVisible());
  EXPECT_FALSE(list.getItem(1).getChildByTag(2).isVisible());
  EXPECT_GT(UI_GetNode(list.getItem(2), "Icon1").getChildrenCount(), 0);
  EXPECT_EQ(UI_GetNode(list.getItem(2), "Icon2").getChildrenCount(), 0);
  protocol::SingleInt32 room;
  room.set_id(15);
  game.deliver(UPDATE_EQUIP_CELL, room);
  // The message gives the number of added cells: 5 + 15 = 20 make four rows, and the row for
  // buying more is the fifth.
  EXPECT_EQ(list.getItemsCount(), 5);

  ASSERT_TRUE(game.tap(kBag, "Filter"));
  ASSERT_TRUE(game.tap("UI/Gear_BagFilter", "Type2"));
  ASSERT_TRUE(game.tap("UI/Gear_BagFilter", "Ok"));
  // A filtered list has no row for buying cells, so the one matching piece leaves a single row.
  EXPECT_EQ(list.getItemsCount(), 1);
  game.change(EQUIPMENT_GONE, game.piece(2, 201));
  game.deliver(EPUIP_DECOMPOSE_ACK, protocol::ProItemInfo());
  EXPECT_TRUE(game.at(kBag, "None").isVisible());
}

TEST(Gear, ReusedCellShowsNothingOfItsPreviousPiece) {
  // An ID without a row in the tables, used for a rune and for a piece of gear.
  constexpr int kUnknown = 99901;
  GearGame game;
  protocol::ProEquipment worn = game.piece(1, 101, 1);
  *worn.add_runelist() = game.rune(7, 1, 1);
  worn.add_runeexbuffs()->set_buffid(101);
  game.have({worn, game.piece(2, 201), game.piece(3, 301)}, 4);
  // Describes a cell as a list of its visible parts, so one comparison also catches parts that
  // should have gone. A stone without a picture counts as an unknown rune.
  const auto shown = [&](int place) {
    const Node cell = ListView(game.at(kBag, "List")).getItem(0).getChildByTag(place);
    std::string parts = UI_GetNode(cell, "Icon").getChildrenCount() ? "icon " : "";
    if (const Node stone = UI_GetNode(UI_GetNode(cell, "Hole1"), "Stone"); stone.isVisible())
      parts += stone.getChildrenCount() ? "rune " : "unknown rune ";
    for (const char* part : {"Worn", "Glow"})
      if (UI_GetNode(cell, part).isVisible()) parts += std::string(part) + " ";
    return parts + (cell.isTouchEnabled() ? "touch" : "");
  };
  Gear_SwithToBag();
  EXPECT_EQ(shown(1), "icon rune Worn Glow touch");
  protocol::ProEquipment odd = game.piece(2, 201);
  *odd.add_runelist() = game.rune(8, kUnknown, 1);
  // The first cell changes from a piece with all parts to one with an unknown rune, the second to
  // an unknown piece, and the third becomes empty.
  game.have({odd, game.piece(4, kUnknown)}, 4);
  // First the open page fills its existing cells again, then a new page builds them. Both ways
  // must give the same result.
  for (const bool anew : {false, true}) {
    if (anew) UI_ClosePageLayerByName(kBag);
    anew ? Gear_SwithToBag() : Gear_RefreshCurrViewBagPage();
    EXPECT_EQ(shown(1), "icon unknown rune touch");
    EXPECT_EQ(shown(2), "touch");
    EXPECT_EQ(shown(3), "");
  }
}

TEST(Gear, UnlocksPlansInOrderAndRenamesThem) {
  GearGame game;
  game.have({game.piece(5, 101, 1)});
  protocol::VIPNtfInfo vip;
  vip.set_curlevel(3);
  AccountData_SetVipData(Held(vip));
  protocol::EquipChgPlansNtf plans;
  for (int plan = 1; plan <= 10; ++plan) {
    protocol::EquipChgPlan& entry = *plans.add_list();
    entry.set_index(plan);
    entry.set_name("Plan");
  }
  game.deliver(EQUIPMENT_PLANS_NTF, plans);
  GearHero_OpenPage();
  ASSERT_TRUE(game.tap(kHero, "Plan7"));
  EXPECT_FALSE(game.at(kHero, "PlanPanel").isVisible() || game.at(kHero, "ClosePlan").isVisible());
  ASSERT_TRUE(game.answer("UI/ui_messageBoxCost", "Right"));
  ASSERT_TRUE(game.answer("UI/ui_messageBoxRadioButton", "Right"));
  // Plan 7 was tapped, but plans are unlocked in order. The VIP level already covers plan 1, so
  // the request is for plan 2.
  EXPECT_EQ(game.sent<protocol::ChangePlanReq>(CHANGE_EQUIPMENT_PLANS_REQ).planindex(), 2);
  // No answer to the request is delivered, so the test ends the waiting itself before it taps on.
  WaitingConnnect_End();

  ASSERT_TRUE(game.tap(kHero, "Plan1")) << "the VIP level unlocks the first plan";
  ASSERT_TRUE(game.tap(kHero, "Rename"));
  EditBox(game.at("UI/Temple_change_name", "Name")).setString("War");
  ASSERT_TRUE(game.tap("UI/Temple_change_name", "Rename"));
  EXPECT_EQ(game.sent<protocol::ChangePlanReq>(CHANGE_EQUIPMENT_PLANS_REQ).name(), "War");
  EXPECT_EQ(game.sent<protocol::ChangePlanReq>(CHANGE_EQUIPMENT_PLANS_REQ).planindex(), 1);
}

TEST(Gear, FormatsBonusesByTheirUnit) {
  // Bonus 633 is a plain number, while 101 counts hundredths of a percent: 1500 / 100 gives 15%,
  // and 5 gives 0.05%. Trailing zeros are dropped, and zero gets a plus sign.
  for (const auto& [buff, number, text] : {std::tuple(633, 25, "+25"),
                                           {633, -25, "-25"},
                                           {101, 1500, "+15%"},
                                           {101, 5, "+0.05%"},
                                           {101, -1250, "-12.5%"},
                                           {101, 0, "+0%"}})
    EXPECT_EQ(Gear_GetBuffNumber(buff, number), text);
}

TEST(Gear, UpdatesTheGodsLevelOnAllOpenPages) {
  GearGame game;
  GearHero_OpenPage(3);
  EXPECT_EQ(game.text(kBag, "Exp"), "30/12,100");
  protocol::SyncGodInfo god;
  god.set_level(30);
  // Both pages are open when the god reaches the highest level, so they must change without being
  // opened again, and there is no more experience to add.
  game.deliver(SYNC_GOD_INFO, god);
  EXPECT_EQ(game.text(kBag, "Level"), "LC_HERO_Talent_LvMax");
  EXPECT_FALSE(game.at(kBag, "AddExp").isEnabled());
  EXPECT_EQ(game.text(kHero, "Exp"), "LC_HERO_Talent_LvMax");
}
