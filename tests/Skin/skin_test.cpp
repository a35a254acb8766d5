/*
 * Checks the skin page and its upgrade page by delivering skin lists and responses, then reading
 * the cells, buttons and requests that result. The fixture puts skin 1 at level 2 into use and
 * keeps one list message, which sell extends and open delivers again, so sales add up within a
 * test. Skin ids combine both numbers as skin times 100 plus level: 102 is skin 1 at level 2, and
 * 200 is skin 2 at level 0. Fragment counts are set directly in the account data.
 */
#include "Skin/CitySkin.h"

#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Skin/SkinPage.h"
#include "UISystem/Changed.h"
#include "UISystem/UI.h"
#include "core/Waiting.h"
#include "host/Screen.h"
#include "protobuf/account.pb.h"
#include "protobuf/gear2.pb.h"
#include "support/City.h"

namespace {
constexpr char kPage[] = "UI/Skin_System", kUpgrade[] = "UI/Skin_Upgrade";

// The player's city uses skin 1 at level 2.
struct SkinGame : City {
  protocol::SkinList list;
  SkinGame() : City({{MainCity_Type_Senate, 20}}) {
    protocol::SyncMisc misc;
    misc.set_skin(102);
    deliver(SYNC_MISC, misc);
    list.add_skins()->set_skinid(1);
    list.mutable_skins(0)->set_skinlv(2);
  }
  // A skin that is listed here becomes visible on the page even when inSale is false; the flag
  // decides whether it moves to the front and carries the sale mark.
  void sell(int skinID, bool inSale) {
    protocol::ProSkin& sold = *list.add_eventskin();
    sold.set_skinid(skinID);
    sold.set_event(inSale);
    sold.mutable_pkg()->set_id(41);
    sold.mutable_discountpkg()->set_id(42);
  }
  // Both requests are answered by the same message, so the page must remember which one was made
  // to know whether to start at the skin on sale.
  void open(bool fromSale = false) {
    fromSale ? SkinSystem_ReqSkinListViaEvent() : Skin_ReqSkinList();
    deliver(SKIN_LIST_ACK, list);
  }
  static Node at(std::string_view page, zgame::Control control) { return UI_GetNode(UI_GetPageLayerByName(page), control); }
  // Each row holds three cells with the tags 1 to 3. Index 4 is therefore in row 1 under tag 2.
  static Node cell(int index) { return ListView(at(kPage, "List")).getItem(index / 3).getChildByTag(index % 3 + 1); }
  static std::vector<int> shown() {
    std::vector<int> ids;
    for (const CitySkin& skin : SkinSystem_GetSkins()) ids.push_back(skin.id());
    return ids;
  }
  void answer(int command, int skinID, int level) {
    protocol::ProSkin skin;
    skin.set_skinid(skinID);
    skin.set_skinlv(level);
    deliver(command, skin);
  }
};
}  // namespace

TEST(Skins, ListsAvailableSkinsWithTheSaleFirst) {
  SkinGame game;
  game.open();
  EXPECT_EQ(game.shown(), (std::vector{102, 200, 300, 600})) << "skins 4 and 5 can only be bought, and aren't on sale";
  game.sell(4, true);
  game.sell(5, false);
  game.open(true);
  EXPECT_EQ(game.shown(), (std::vector{400, 102, 200, 300, 500, 600}));
  EXPECT_EQ(SkinSystem_Viewed().id(), 400) << "the event opens the page at its skin";
  EXPECT_TRUE(UI_GetNode(game.cell(0), "OnSale").isVisible());
  // Index 4 is skin 5, which is listed with the sale flag off.
  EXPECT_FALSE(UI_GetNode(game.cell(4), "OnSale").isVisible());

  game.answer(UPDATE_SKIN_NTF, 4, 0);
  EXPECT_FALSE(UI_GetNode(game.cell(0), "OnSale").isVisible()) << "the player has bought it";
  EXPECT_TRUE(game.at(kPage, "Use").isVisible());
}

// Lists also arrive while the page is open: after a lost connection, at midnight, or for the diamond shop.
TEST(Skins, OpenPageShowsTheLatestSkins) {
  SkinGame game;
  game.open();
  // Counts visible cells rather than children, because a row can keep cells that it no longer
  // needs. Going from six skins back to four leaves two rows, and the last two cells of the second
  // must be hidden.
  const auto seen = [] {
    size_t cells = 0;
    for (const Node& row : ListView(SkinGame::at(kPage, "List")).getItems())
      for (const Node& cell : row.getChildren()) cells += cell.isVisible();
    return cells;
  };
  const protocol::SkinList before = game.list;
  for (const int sold : {4, 5}) game.sell(sold, true);
  for (const protocol::SkinList& list : {game.list, before}) {
    game.deliver(SKIN_LIST_ACK, list);
    EXPECT_EQ(seen(), game.shown().size());
  }
}

TEST(Skins, ComposedSkinsShowNoPrice) {
  SkinGame game;
  game.sell(2, true);
  game.sell(4, true);
  game.open();
  // Both skins were put on sale, yet only the first cell may offer a purchase. The second must
  // offer the upgrade button in its place.
  for (const bool isSold : {true, false}) {
    ASSERT_TRUE(zgame::Screen_Tap(game.cell(isSold ? 0 : 1)));
    EXPECT_EQ(game.at(kPage, "Buy").isVisible(), isSold);
    EXPECT_EQ(game.at(kPage, "FormerPrice").isVisible(), isSold);
    EXPECT_EQ(game.at(kPage, "Upgrade").isVisible(), !isSold);
  }
}

TEST(Skins, PageOpensOnlyAtThePlayersRequest) {
  SkinGame game;
  // The answer to this request only stores the skins. That is why the second call sends nothing
  // and the count stays at 1.
  Skin_JustReqSkinList();
  game.deliver(SKIN_LIST_ACK, game.list);
  EXPECT_FALSE(UI_HasPageLayer(kPage));
  Skin_JustReqSkinList();
  EXPECT_EQ(game.count(SKIN_LIST_REQ), 1) << "the skins are already known";
  Skin_ReqSkinList();  // unlike the call above, this request opens the page
  game.deliver(SKIN_LIST_ACK, game.list);
  EXPECT_TRUE(UI_HasPageLayer(kPage));
  game.deliver(SYNC_MISC, protocol::SyncMisc());
  EXPECT_EQ(g_curSelSkinID, 102) << "a message without a skin must not reset it";
}

TEST(Skins, UpgradedSkinStaysInUseAndTheScreenUnlocks) {
  SkinGame game;
  // Level 3 costs 40 fragments of this item, so 39 is the largest count that must still be
  // refused.
  GetAccountData().UpdateProItemData(6301, 39);
  game.open();
  ASSERT_TRUE(game.tap(kPage, "Upgrade"));
  EXPECT_FALSE(zgame::Screen_Tap(UI_GetNode(game.at(kUpgrade, "Right"), "Upgrade"))) << "one fragment is missing";
  GetAccountData().UpdateProItemData(6301, 40);
  // The pages are already open, so the new count has to be announced; the first one was set before
  // they opened.
  Items_Changed();
  EXPECT_TRUE(UI_GetNode(game.cell(0), "Red").isVisible()) << "the skin can be upgraded";
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(game.at(kUpgrade, "Right"), "Upgrade")));
  const auto request = game.sent<protocol::ProSkin>(UPGRADE_SKIN_LEVEL_REQ);
  // The request carries the level to reach, not the present level 2.
  EXPECT_EQ(request.skinlv(), 3);
  EXPECT_EQ(request.optype(), 0);
  game.answer(UPGRADE_SKIN_LEVEL_ACK, 1, 3);
  EXPECT_EQ(g_curSelSkinID, 103);
  EXPECT_FALSE(game.tap(kUpgrade, "Back")) << "the effect must block touches";
  // Lets the effect run out, so that a blocked touch afterwards could only come from a new effect.
  game.run(5);
  game.answer(UPGRADE_SKIN_LEVEL_ACK, 1, 3);  // a duplicate response must not start the effect again
  EXPECT_TRUE(game.tap(kUpgrade, "Back"));

  // Responses that arrive late, after the upgrade page was closed.
  for (const int level : {4, 4, 3}) game.answer(UPGRADE_SKIN_LEVEL_ACK, 1, level);
  game.answer(UPDATE_SKIN_NTF, 1, 0);
  EXPECT_EQ(game.shown(), (std::vector{104, 200, 300, 600}));
  EXPECT_TRUE(game.tap(kPage, "Details"));
  EXPECT_EQ(SkinSystem_Viewed().id(), 104);
}

TEST(Skins, ComposesASkinOnlyWithEnoughFragments) {
  // Composing skin 2 costs 30 fragments, so these counts lie on either side of the price. Each
  // gets a new game, so a request sent in one can't be found in the other.
  for (const int pieces : {29, 30}) {
    SkinGame game;
    GetAccountData().UpdateProItemData(6302, pieces);
    game.open();
    ASSERT_TRUE(zgame::Screen_Tap(game.cell(1)));
    // The tap succeeds with 29 fragments too, because the button stays usable and the shortage is
    // only found afterwards. Hence the request is checked and not the tap.
    ASSERT_TRUE(game.tap(kPage, "Upgrade"));
    EXPECT_EQ(game.wasSent(UPGRADE_SKIN_LEVEL_REQ), pieces == 30);
    // No response is delivered to the request, so the wait for it must be ended by hand before the
    // page can be used further.
    WaitingConnnect_End();
    game.run(2);
    ASSERT_TRUE(game.tap(kPage, "Decompose"));
    ASSERT_TRUE(game.tap("UI/Skin_decompose", "Add"));
    ASSERT_TRUE(game.tap("UI/Skin_decompose", "Confirm"));
    const auto request = game.sent<protocol::MaterialCompose>(MATIRAL_COMPOSE_REQ);
    EXPECT_EQ(request.type(), MATERIAL_DECOMPOSE);
    EXPECT_EQ(request.itemid(), 6302);
    // A single tap on Add gives a count of 2, not 1.
    EXPECT_EQ(request.cnt(), 2);
    EXPECT_EQ(request.whichfunc(), MATERIAL_COMPOSE_SKIN_PIECE_DECOMPOSE);
  }
}
