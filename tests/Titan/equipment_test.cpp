/*
 * Checks titan equipment from the list of pieces up to the pages that display, replace, dissolve,
 * forge, filter and buy them. Server messages go in through deliver, taps and typed text act on
 * the open pages, and the checks read page controls, client lists and the requests waiting to go
 * out. Armed, the usual starting point, logs in with two titans and a given set of pieces, and its
 * change method then plays single updates from the server. Several tests change the data between
 * opening a dialog and confirming it, so the order of the steps is often what is being tested.
 */
#include "Titan/Detail.h"
#include "Titan/EquipBag.h"
#include "Titan/EquipForge.h"
#include "Titan/EquipInfo.h"
#include "Titan/EquipLooks.h"
#include "Titan/EquipReplace.h"
#include "Titan/EquipShop.h"
#include "Titan/EquipWarehouse.h"
#include "Titan/WornEquip.h"
#include "core/Waiting.h"
#include "protobuf/login.pb.h"
#include "support/Tables.h"
#include "support/Titans.h"

namespace {
constexpr char kInfo[] = "UI/Titan_Equipment_BuffInfo", kAsk[] = "UI/Hero_Star_decompose";

// Fills in quality and position from the table row of the kind, so a piece agrees with the game
// data. A wearer of 0 gives a free piece, because wear is set only for a positive titan ID.
protocol::TitanEquip Piece(int64_t id, int kind, int wearer = 0) {
  const zgame::DataRow row = GetGameData(DataFileTitanEquipment, kind);
  protocol::TitanEquip piece;
  piece.set_id(id);
  piece.set_equipid(kind);
  piece.set_quality(row.GetInt("Quality"));
  piece.set_pos(row.GetInt("Type"));
  piece.set_titanid(wearer);
  piece.set_wear(wearer > 0);
  return piece;
}

// Starts at senate level 10, from which the main page requests equipment. Titans 2 and 3 are owned
// before the pieces arrive, since the tests name them as wearers.
struct Armed : Titans {
  struct Owned {
    int64_t id;
    int kind, wearer = 0;
  };
  explicit Armed(const std::vector<Owned>& pieces) : Titans(10) {
    owns({make(2, 60, 4), make(3, 60, 4)});
    protocol::TitanEquipList list;
    for (const auto& [id, kind, wearer] : pieces) *list.add_list() = Piece(id, kind, wearer);
    deliver(TITAN_EQUIP_LIST_ACK, list);
  }
  // Plays one update from the server. The type is a value of the enum below, and the piece
  // replaces whatever the client knew under that ID.
  void change(int type, const protocol::TitanEquip& piece) {
    protocol::TitanEquipUpdate update;
    update.set_type(type);
    *update.mutable_equip() = piece;
    deliver(TITAN_EQUIP_NTF, update);
  }
};
// These numbers go straight into the type field of the update message, so their order matters: 0
// changes, 1 adds and 2 removes a piece.
enum { kChanged, kAdded, kRemoved };
}  // namespace

TEST(TitanEquipment, KeepsPiecesSortedWithoutDuplicates) {
  Armed game({{5, 101}, {3, 101}, {9, 401}, {4, 102}});
  const auto ids = [] {
    std::vector<int64_t> ids;
    for (const protocol::TitanEquip& piece : TitanMain_GetEquipList()) ids.push_back(piece.id());
    return ids;
  };
  // Kind 401 comes before the kinds 101 and 102, and pieces of one kind are ordered by ID. The IDs
  // 5, 3, 9, 4 therefore become 9, 3, 5, 4.
  EXPECT_EQ(ids(), (std::vector<int64_t>{9, 3, 5, 4}));
  // ID 4 is already there as kind 102, so adding it as kind 101 must replace it and move it
  // between 3 and 5. The second round must change nothing.
  for (int twice = 0; twice < 2; ++twice) game.change(kAdded, Piece(4, 101));
  EXPECT_EQ(ids(), (std::vector<int64_t>{9, 3, 4, 5}));
  game.change(kRemoved, Piece(3, 101));
  // Nobody owns piece 77. Removing it must do no harm, and changing it must not add it to the
  // list.
  game.change(kRemoved, Piece(77, 101));
  game.change(kChanged, Piece(77, 101));
  EXPECT_EQ(ids(), (std::vector<int64_t>{9, 4, 5}));
  // Pieces 4 and 5 are left, and piece 4 counts because its kind has changed from 102 to 101.
  EXPECT_EQ(TitanMain_GetEquipCountByID(101), 2);
}

TEST(TitanEquipment, ShowsOnlyTheEquipmentOfTheOpenTitan) {
  // Titan 2 wears two pieces of one series and a single one of another, titan 3 wears one piece,
  // and piece 5 is free.
  Armed game({{1, 401, 2}, {2, 402, 2}, {3, 503, 2}, {4, 501, 3}, {5, 504}});
  TitanDetail_OpenTitan(2);
  ASSERT_TRUE(game.tap("UI/Titan_Detail", "Tab2"));
  const int series = GetGameData(DataFileTitanEquipment, 401).GetInt("Series");
  EXPECT_EQ(TitanDetail_GetCurWearSuits().first, series);
  // The single piece 503 makes no second suit, so this half of the pair stays 0.
  EXPECT_EQ(TitanDetail_GetCurWearSuits().second, 0);
  EXPECT_EQ(TitanDetail_GetWearEquipByPos(1).id(), 1);
  EXPECT_TRUE(UI_GetNode(game.control("UI/Titan_Detail", "Slot4"), "Plus").isVisible()) << "a free piece fits";
  TitanDetail_OpenTitan(3);
  EXPECT_EQ(TitanDetail_GetWearEquipByPos(1).id(), 4);
  // One worn piece isn't a suit. The suit of titan 2, which was open before, must not remain
  // either.
  EXPECT_EQ(TitanDetail_GetCurWearSuits().first, 0);

  // Takes a piece from a titan that isn't open. The next line completes the set of titan 3: 501 is
  // already worn, and 502, 503 and 504 arrive as new pieces whose IDs equal their kinds.
  game.change(kChanged, Piece(2, 402));
  for (const int kind : {502, 503, 504}) game.change(kAdded, Piece(kind, kind, 3));
  EXPECT_TRUE(TitanDetail_GetCurWearSuits().full);
}

TEST(TitanEquipment, ReplacesEquippedPiecesWithTheServersList) {
  Armed game({{1, 401, 2}, {2, 402, 2}, {3, 501, 3}});
  // The message holds the complete equipment of the titan it names. Piece 2 is absent, so it must
  // become free, but it stays in the player's list.
  protocol::TitanEquipList worn;
  *worn.add_list() = Piece(1, 401, 2);
  game.deliver(TITAN_EQUIP_OF_TITAN_NTF, worn);
  EXPECT_EQ(TitanEquip_WornBy(2).size(), 1u);
  EXPECT_EQ(TitanMain_GetEquipInfoByID(2).titanid(), 0);
  // The message doesn't mention titan 3, whose equipment must remain untouched.
  EXPECT_EQ(TitanEquip_WornBy(3).size(), 1u);
}

TEST(TitanEquipment, FormatsBonusesAsPercentOrNumber) {
  Game game;
  Tables tables;
  // ValueType 0 is displayed as a percentage in hundredths, so 250 becomes 2.5%. ValueType 1 is
  // displayed as a plain number. Attribute 3 has no row here on purpose.
  tables.load(DataFileCityAttributes, zgame::enDateKeyType_oneKey, "ID,Desc,ValueType\n1,Attack,0\n2,Armour,1\n");
  // Row 7 has all bonuses and belongs to lineup 2. Row 8 has a bonus for two pieces of a series
  // but none for four.
  tables.load(DataFileTitanEquipment, zgame::enDateKeyType_oneKey,
              "ID,LineupID,Buff,SameLineupBuff,DoubleSeriesBuff,QuadraSeriesBuff\n"
              "7,2,1#250;2#300;3#5,1#200;2#100,1#500,2#40\n8,2,1#5,,1#500,\n");
  const auto text = [](const std::vector<AttributeText>& lines) {
    std::string all;
    for (const AttributeText& line : lines) all += line.name + line.value + " ";
    return all;
  };
  // Attribute 3 is worth 5 in the row, but without a row of its own it has no name and its value
  // appears as 0.
  EXPECT_EQ(text(TitanEquip_Lines(7).buffs), "Attack+2.5% Armour+300 0 ");
  EXPECT_EQ(text(TitanEquip_Lines(7, 1).buffs), "Attack+2.5% Armour+300 0 ");
  // The second argument is the lineup to compare with. Only lineup 2 matches row 7, so only here
  // does SameLineupBuff appear in brackets: 200 as +2% and 100 as +100.
  EXPECT_EQ(text(TitanEquip_Lines(7, 2).buffs), "Attack+2.5%(+2%) Armour+300(+100) 0 ");
  EXPECT_TRUE(text(TitanEquip_Lines(7).series).ends_with("Armour+40 "));
  EXPECT_TRUE(TitanEquip_Lines(8).series.empty()) << "a series needs both bonuses";
}

TEST(TitanEquipReplace, EquipsTheSelectedPieceAndNoRemovedOne) {
  // Static, because the lambda below captures nothing and still passes the array on as a pointer.
  static constexpr char kPage[] = "UI/Titan_EquipmentReplace";
  Armed game({{1, 401, 2}, {2, 101}, {3, 501, 3}});
  // The arguments are the position and then the titan.
  Titan_EquipmentReplace_OpenPage(2, 2);
  EXPECT_FALSE(UI_HasPageLayer(kPage)) << "no piece fits this position";
  Titan_EquipmentReplace_OpenPage(1, 2);
  const auto cell = [](const char* name) {
    return UI_GetNode(UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItem(0), name);
  };
  // The row holds the worn piece 1, the free piece 2 and the plus button. Piece 3 isn't offered,
  // because titan 3 wears it.
  EXPECT_TRUE(cell("Cell3").isVisible());
  EXPECT_FALSE(cell("Cell4").isVisible()) << "only two pieces and the plus button";
  ASSERT_TRUE(game.tap(kPage, "Wear"));
  // The page opens with the worn piece selected, so the button takes it off, which is type 2. Type
  // 1 below puts a piece on.
  EXPECT_EQ(game.sent<protocol::TitanEquipWear>(TITAN_EQUIP_WEAR_REQ).type(), 2);
  ASSERT_TRUE(game.touch(cell("Cell2"), "Choose"));
  ASSERT_TRUE(game.tap(kPage, "Wear"));
  const auto worn = game.sent<protocol::TitanEquipWear>(TITAN_EQUIP_WEAR_REQ);
  EXPECT_EQ(worn.type(), 1);
  EXPECT_EQ(worn.id(), 2);
  EXPECT_EQ(worn.titanid(), 2);
  // The selected piece disappears while the page is open. The selection must fall back to piece 1,
  // or the next tap would name a piece that no longer exists.
  game.change(kRemoved, Piece(2, 101));
  ASSERT_TRUE(game.tap(kPage, "Wear"));
  EXPECT_EQ(game.sent<protocol::TitanEquipWear>(TITAN_EQUIP_WEAR_REQ).id(), 1);
}

// The dialog must remember the ID it was opened for. Neither the info page, which can show another
// piece by then, nor a piece that has since been removed may decide what is dissolved.
TEST(TitanEquipInfo, DissolvesOnlyThePieceNamedInTheDialog) {
  Armed game({{1, 401}, {2, 101}});
  TitanEquipInfo_OpenPage(401, kTitanEquipOfEquipment, 1);
  ASSERT_TRUE(game.tap(kInfo, "BreakUp"));
  TitanEquipInfo_OpenPage(101, kTitanEquipForged);  // another piece was forged meanwhile
  // Closing the info page leaves the dialog open, so the confirmation can't read the piece from
  // that page.
  UI_ClosePageLayerByName(kInfo);
  ASSERT_TRUE(game.tap(kAsk, "Confirm"));
  const auto asked = game.sent<protocol::TitanEquipCompose>(TITAN_EQUIP_COMPOSE_REQ);
  EXPECT_EQ(asked.id(), 1);
  // Request and response share one message type, so sending the request back serves as the
  // server's answer for piece 1.
  game.deliver(TITAN_EQUIP_COMPOSE_ACK, asked);
  game.run(1);  // a new dialog ignores touches at first
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Middle"));
  // Without this, the check at the end would find the request for piece 1.
  game.forgetSent();

  TitanEquipInfo_OpenPage(101, kTitanEquipOfEquipment, 2);
  ASSERT_TRUE(game.tap(kInfo, "BreakUp"));
  game.change(kRemoved, Piece(2, 101));
  ASSERT_TRUE(game.tap(kAsk, "Confirm"));
  EXPECT_FALSE(game.wasSent(TITAN_EQUIP_COMPOSE_REQ)) << "the piece doesn't exist any more";
}

// Tapping the button asks the server to take the piece off, but no answer comes. The removal that
// follows also ends the wearing, and it must not be mistaken for a successful unequip.
TEST(TitanEquipInfo, ShowsNoUnequipTipForADissolvedPiece) {
  Armed game({{1, 401, 2}});
  TitanEquipInfo_OpenPage(401, kTitanEquipOfEquipment, 1);
  ASSERT_TRUE(game.tap(kInfo, "Wear"));  // the server refuses it
  game.change(kRemoved, Piece(1, 401));
  EXPECT_FALSE(UI_HasPageLayer("UI/UI_Tips"));
}

TEST(TitanEquipForge, ListsTheMostCompleteFirstAndKeepsTheOrder) {
  Armed game({});
  const auto materials = GetItemList(GetGameData(DataFileTitanEquipment, 103).GetChar("Equipment_Composition"));
  // Gives exactly the materials of kind 103, which makes it the most complete entry.
  for (const ItemCount& material : materials) game.have(material.id, static_cast<int>(material.count));
  TitanEquipBag_Forge_OpenPage();
  const auto list = [] { return UI_GetListView(UI_GetPageLayerByName("UI/Titan_Equipment_ForgeList"), "List"); };
  const auto first = [&] { return Text(UI_GetNode(list().getItem(0), "Name")).getString(); };
  const std::string best = GetGameTextChar(GetGameData(DataFileTitanEquipment, 103).GetChar("NameID"));
  // The page starts with 8 rows and loads 8 more on a refresh of the list, which gives the 16
  // below.
  EXPECT_EQ(list().getItemsCount(), 8);
  EXPECT_EQ(first(), best);
  // Kind 103 is now short of a material but must stay first, since reordering would move rows
  // under the player's finger.
  game.have(materials[0].id, 0);
  EXPECT_EQ(first(), best);
  TitanEquipBag_Forge_RefreshForgePageList();
  game.have(materials[0].id, 1);
  EXPECT_EQ(list().getItemsCount(), 16) << "a refresh must keep the rows that the player has scrolled to";
  // Opening the page with a selection instead starts a new list, here with the only match.
  TitanEquipBag_Forge_OpenPage(3, TitanMain_TitanEquipGetSuitInfoById(1));
  EXPECT_EQ(list().getItemsCount(), 1);
}

TEST(TitanEquipForge, ComposesMaterialsOnceOrAsOftenAsPossible) {
  constexpr char kPage[] = "UI/Gear_MaterialFunc";
  Armed game({});
  const auto made = [&] { return game.sent<protocol::TitanEquipMaterialCompose>(TITAN_EQUIP_MATERIAL_COMPOSE_REQ); };
  TitanEquipmentForge_ComposeMaterialOpenPage(17911);
  // The columns are the amount held, whether the single button is shown, and the count that the
  // other button requests. Four pieces make one, so 3 are too few, 4 to 7 allow one, and 11 allow
  // 11 / 4 = 2 with three left over.
  for (const auto& [held, single, all] :
       {std::tuple{3, true, 0}, {4, true, 0}, {7, true, 0}, {8, false, 2}, {11, false, 2}}) {
    game.have(17911, held);
    EXPECT_EQ(game.control(kPage, "Single").isVisible(), single) << held;
    // A hidden button isn't checked for being enabled: from 8 pieces on, single is false and the
    // left side is true regardless.
    EXPECT_EQ(game.control(kPage, "Single").isEnabled() || !single, held >= 4) << held;
    if (!all) continue;
    ASSERT_TRUE(game.tap(kPage, "All"));
    EXPECT_EQ(made().itemid(), 17912);
    EXPECT_EQ(made().cnt(), all);
    game.deliver(TITAN_EQUIP_MATERIAL_COMPOSE_ACK, made());
  }
  // The second tab works on the composed item itself. One piece is enough there, and the request
  // differs by type 2 and by naming 17912.
  game.have(17912, 1);
  ASSERT_TRUE(game.tap(kPage, "Tab2"));
  ASSERT_TRUE(game.tap(kPage, "Single"));
  EXPECT_EQ(made().type(), 2);
  EXPECT_EQ(made().itemid(), 17912);
}

TEST(TitanEquipWarehouse, ClearsTheFilterWhenTheTabOrAPieceChanges) {
  static constexpr char kPage[] = "UI/Titan_Equipment_Warehous", kFilter[] = "UI/Titan_Equipment_Filter";
  Armed game({{1, 401}, {2, 101}, {3, 402, 2}});
  TitanEquipBag_ChangeTab(kTitanWarehouse);
  // Counts the cells that hold a piece. Rows may contain unused cells, whose button is hidden.
  const auto shown = [] {
    int cells = 0;
    for (const Node& row : UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItems())
      for (const Node& cell : row.getChildren()) cells += UI_GetNode(cell, "Open").isVisible();
    return cells;
  };
  // Worn pieces are listed too, so piece 3 counts.
  EXPECT_EQ(shown(), 3);
  ASSERT_TRUE(game.tap(kPage, "Filter"));
  ASSERT_TRUE(game.tap(kFilter, "Confirm"));
  EXPECT_TRUE(UI_HasPageLayer(kFilter)) << "the page stays open without a selection";
  ASSERT_TRUE(game.tap(kFilter, "Position1"));
  ASSERT_TRUE(game.tap(kFilter, "Confirm"));
  EXPECT_EQ(shown(), 2);
  // Going to the other tab and back must drop the filter, which brings the count from 2 back to 3.
  for (const char* kind : {"Kind2", "Kind1"}) ASSERT_TRUE(game.tap(kPage, kind));
  EXPECT_EQ(shown(), 3);
  // Filter is a button of the warehouse and the other two belong to the filter page, so each tap
  // goes to whichever page is open.
  for (const char* button : {"Filter", "Position1", "Confirm"})
    ASSERT_TRUE(game.tap(UI_HasPageLayer(kFilter) ? kFilter : kPage, button));
  game.change(kRemoved, Piece(1, 401));
  // Pieces 2 and 3 are left. With the position filter still active, only piece 2 would be shown.
  EXPECT_EQ(shown(), 2) << "a changed piece clears the filter";

  // Leaves the filter page open with a selection that hasn't been confirmed. If the removal
  // cleared it, the confirmation would do nothing, as it does above without a selection.
  for (const char* button : {"Filter", "Position4"})
    ASSERT_TRUE(game.tap(UI_HasPageLayer(kFilter) ? kFilter : kPage, button));
  game.change(kRemoved, Piece(2, 101));
  ASSERT_TRUE(game.tap(kFilter, "Confirm"));
  EXPECT_FALSE(UI_HasPageLayer(kFilter)) << "a changed piece must keep the selection on the filter page";
}

TEST(TitanEquipShop, AsksBeforePayingDiamonds) {
  constexpr char kPage[] = "UI/Titan_Equipment_ExchangeShop", kHowMany[] = "UI/ui_bag_buy";
  Armed game({});
  TitanEquipBag_ChangeTab(kTitanShop);
  EXPECT_TRUE(game.wasSent(TITAN_EQUIP_SHOP_LIST_REQ)) << "the goods haven't been received yet";
  protocol::TitanEquipShopList goods;
  // The columns are ID, shop page and remaining count. Goods 9 and 10 are on the first page, and
  // 10 is sold out.
  for (const auto& [id, page, left] : {std::tuple{8, 2, 5}, {9, 1, 3}, {10, 1, 0}}) {
    protocol::TitanEquipShopItem& good = *goods.add_list();
    good.set_id(id);
    good.set_itemid(17912);
    good.set_shoppage(page);
    good.set_remaincount(left);
  }
  game.deliver(TITAN_EQUIP_SHOP_LIST_ACK, goods);
  const ListView list = UI_GetListView(UI_GetPageLayerByName(kPage), "List");
  ASSERT_EQ(list.getItemsCount(), 2);
  EXPECT_FALSE(UI_GetNode(list.getItem(1), "Exchange").isEnabled());
  ASSERT_TRUE(game.touch(list.getItem(0), "Exchange"));
  EXPECT_FALSE(game.control(kHowMany, "Ok").isEnabled()) << "the selected amount is 0";
  // The typed 500 must be cut down to the 3 that remain of good 9.
  ASSERT_TRUE(zgame::Screen_Type(game.control(kHowMany, "Field"), "500"));
  ASSERT_TRUE(game.tap(kHowMany, "Ok"));
  const auto bought = [&] { return game.sent<protocol::TitanEquipShopBuy>(TITAN_EQUIP_SHOP_BUY_REQ); };
  EXPECT_EQ(bought().id(), 9);
  EXPECT_EQ(bought().cnt(), 3);
  // The first request carries no approval to pay diamonds. The server then answers with state 2,
  // and only the player's consent sends the request again with confirm set to 1.
  EXPECT_EQ(bought().confirm(), 0);

  // Two purchases are now under way, for goods 9 and 8. The refusal that follows must not discard
  // what is known about good 9, or its later answer couldn't be confirmed with the right count.
  TitanEquipBag_Shop_ExchangeOpenPage(8, 17912, 5);  // before the response for the first good
  ASSERT_TRUE(zgame::Screen_Type(game.control(kHowMany, "Field"), "1"));
  ASSERT_TRUE(game.tap(kHowMany, "Ok"));
  protocol::CommonAckInfo refused;  // doesn't name the refused good
  refused.set_api(TITAN_EQUIP_SHOP_BUY_REQ);
  refused.set_code(5);
  game.deliver(COMMON_ACK, refused);
  game.run(1);
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Middle"));
  protocol::TitanEquipShopBuyReply answer;
  answer.set_id(9);
  answer.set_cnt(3);
  answer.set_buystate(2);
  answer.set_diamondcount(40);
  game.deliver(TITAN_EQUIP_SHOP_BUY_ACK, answer);
  game.run(1);
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Right"));
  EXPECT_EQ(bought().confirm(), 1);
  EXPECT_EQ(bought().cnt(), 3);

  // Without an ID, the answers can only be matched to the purchases by counting them. Two are
  // pending, so the wait must last until the second answer.
  answer.clear_id();
  answer.set_buystate(1);
  for (const bool waits : {true, false}) {  // the first response ends the wait for the other good
    game.deliver(TITAN_EQUIP_SHOP_BUY_ACK, answer);
    EXPECT_EQ(UI_HasPageLayer("UI/Waiting_connect"), waits);
  }
  // No purchase is pending any more, yet the answer must still end a wait that something else
  // began.
  WaitingConnnect_Start();  // an external page has sent a request
  game.deliver(TITAN_EQUIP_SHOP_BUY_ACK, answer);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
}

TEST(TitanEquipShop, ResponseWithoutAnIDBelongsToThePendingRequest) {
  constexpr char kHowMany[] = "UI/ui_bag_buy";
  Armed game({});
  TitanEquipBag_Shop_ExchangeOpenPage(8, 17912, 5);
  ASSERT_TRUE(zgame::Screen_Type(game.control(kHowMany, "Field"), "1"));
  ASSERT_TRUE(game.tap(kHowMany, "Ok"));
  protocol::TitanEquipShopBuyReply answer;
  // Neither ID nor count is set, so the confirmation has to take good 8 from the request that is
  // still unanswered.
  answer.set_buystate(2);
  game.deliver(TITAN_EQUIP_SHOP_BUY_ACK, answer);
  game.run(1);
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Right"));
  EXPECT_EQ(game.sent<protocol::TitanEquipShopBuy>(TITAN_EQUIP_SHOP_BUY_REQ).id(), 8);
}
