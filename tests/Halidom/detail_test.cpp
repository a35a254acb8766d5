/*
 * Checks the detail page of a treasure against responses that come late, twice or after a
 * notification, and against the limits of level and stars. The fixture stores the treasures, sets
 * the list to page through and opens the page on one of them. Tests then tap controls, read the
 * request that was sent and deliver a response. Treasure data and the viewed position are kept
 * outside the page, so a response can update a treasure that isn't shown.
 */
#include "Halidom/Detail.h"

#include "Enum/Cmd.h"
#include "Halidom/MainPage.h"
#include "UISystem/UI.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/titan3.pb.h"
#include "support/City.h"

namespace {
constexpr char kSuccess[] = "UI/Ui_Halidom_LevelUPSucc", kCount[] = "UI/ui_bag_buy";
constexpr int kShield = 1, kLyre = 2, kFleece = 3;

protocol::HalidomInfo Told(int id, int level, int star, int64_t exp = 0) {
  protocol::HalidomInfo told;
  told.set_id(id);
  told.set_level(level);
  told.set_starlv(star);
  told.set_exp(exp);
  return told;
}

struct Detail : City {
  // The order matters: the data is stored first, then the view list is set, then the position is
  // looked up by id, and the page opens last. The list keeps the order of the argument, which
  // decides where Left and Right lead.
  Detail(const std::vector<protocol::HalidomInfo>& treasures, int shown) {
    std::vector<int> list;
    for (const protocol::HalidomInfo& told : treasures) {
      Halidom_UpdateHalidomData(Treasure_Of(told));
      list.push_back(told.id());
    }
    HalidomDetail_SetViewList(list);
    HalidomDetail_SetViewIndex(HalidomDetail_GetViewDataById(shown));
    HalidomDetail_OpenPage();
  }
  // Reports the change after storing the count, so that a page that is already open can take the
  // new stock into account.
  void hold(int item, int count) {
    GetAccountData().UpdateProItemData(item, count);
    Items_Changed();
  }
  static Page page() { return UI_GetPageLayerByName(kHalidomDetail); }
  static bool shows(const char* control) { return UI_GetNode(page(), control).isShown(); }
  static std::string read(const char* control) { return UI_GetText(page(), control).getString(); }
};
}  // namespace

TEST(TreasureDetail, ResponseUpdatesOnlyItsOwnTreasure) {
  // The lyre stands in the middle of three, so both arrows are shown. After one step to the right,
  // the fleece is last and Right must disappear.
  Detail game({Told(kShield, 3, 1), Told(kLyre, 5, 2), Told(kFleece, 7, 3)}, kLyre);
  EXPECT_TRUE(game.shows("Left") && game.shows("Right"));
  game.hold(19401, 1);
  ASSERT_TRUE(game.tap(kHalidomDetail, "Use"));
  EXPECT_EQ(game.sent<protocol::HalidomLevelReq>(HALIDOM_LEVEL_REQ).id(), kLyre);
  ASSERT_TRUE(game.tap(kHalidomDetail, "Right"));
  game.deliver(HALIDOM_LEVEL_ACK, Told(kLyre, 6, 2, 40));  // a late response
  EXPECT_EQ(HalidomDetail_Shown().id, kFleece);
  EXPECT_FALSE(UI_HasPageLayer(kSuccess));
  EXPECT_FALSE(game.shows("Right"));

  ASSERT_TRUE(game.tap(kHalidomDetail, "Left"));
  // The late response was stored although another treasure was shown: the lyre now reads level 6
  // instead of 5.
  EXPECT_EQ(game.read("Level"), LevelText(6));
  game.deliver(HALIDOM_LEVEL_ACK, Told(kLyre, 7, 2));
  EXPECT_TRUE(UI_HasPageLayer(kSuccess));
  // The popup is closed first, so that a second one would be noticed. The lyre already has level
  // 7, so the repeated response brings no rise to celebrate.
  UI_ClosePageLayerByName(kSuccess);
  game.deliver(HALIDOM_LEVEL_ACK, Told(kLyre, 7, 2));  // a duplicate response
  EXPECT_FALSE(UI_HasPageLayer(kSuccess));
}

TEST(TreasureDetail, ShowsNewStarEvenIfNotificationCameBeforeResponse) {
  Detail game({Told(kShield, 3, 1)}, kShield);
  ASSERT_TRUE(game.tap(kHalidomDetail, "Tab2"));
  ASSERT_TRUE(game.tap(kHalidomDetail, "Raise"));
  protocol::BaseTitanInfo news;
  news.set_id(kShield);
  news.set_level(3);
  news.set_starlv(2);
  // The notification already stores star 2, but it opens no popup. When the response brings the
  // same star, a comparison with the stored value would find no change, so the rise must be
  // measured from the star before the request.
  game.deliver(HALIDOM_INFO_NTF, news);
  EXPECT_FALSE(UI_HasPageLayer(kSuccess));
  game.deliver(HALIDOM_STAR_LEVEL_ACK, Told(kShield, 3, 2));
  EXPECT_TRUE(UI_HasPageLayer(kSuccess));
}

// A late response levels the treasure up while the dialog is open.
TEST(TreasureDetail, PaysOnlyForTheConfirmedLevel) {
  constexpr char kAsk[] = "UI/Halidom_useexp";
  Detail game({Told(kShield, 3, 1)}, kShield);
  game.hold(19401, 500);
  ASSERT_TRUE(game.tap(kHalidomDetail, "Auto"));
  // The dialog was opened for the step from level 3, but the treasure now has level 4. The first
  // Confirm must send nothing, as the player agreed to a different price. The second one accepts
  // the updated question.
  game.deliver(HALIDOM_LEVEL_ACK, Told(kShield, 4, 1));
  UI_ClosePageLayerByName(kSuccess);
  ASSERT_TRUE(game.tap(kAsk, "Confirm"));
  EXPECT_FALSE(game.wasSent(HALIDOM_LEVEL_REQ));
  ASSERT_TRUE(game.tap(kAsk, "Confirm")) << "the dialog asks about the next level now";
  EXPECT_TRUE(game.wasSent(HALIDOM_LEVEL_REQ));
}

TEST(TreasureDetail, DuplicateResponseTogglesFavouriteOnce) {
  Detail game({Told(kShield, 3, 1)}, kShield);
  ASSERT_TRUE(game.tap(kHalidomDetail, "Favourite"));
  protocol::SingleInt32 liked;
  liked.set_id(kShield);
  // The response carries just the id, so the page flips its own flag. Flipping it for both
  // responses would end at false again.
  for (int i = 0; i < 2; ++i) game.deliver(HALIDOM_COLLECT_ACK, liked);
  EXPECT_TRUE(Treasure_Get(kShield).favourite);
  EXPECT_TRUE(game.shows("Liked"));
}

TEST(TreasureDetail, TabsShowNextStepOrMaximum) {
  struct Case {
    protocol::HalidomInfo told;
    const char* tab;
    std::vector<const char*> shown, hidden;
  };
  // The cases sit at the limits. One star stops the level at 7, and 15 is the highest level. Tab2
  // ends at star 5, and Tab3 continues from there until star 8.
  const Case cases[] = {
      {Told(kShield, 3, 1), "Tab1", {"Items", "NextLevel"}, {"MostLevel", "Stars"}},
      {Told(kShield, 7, 1), "Tab1", {"MostLevel"}, {"Items", "Auto"}},  // its stars allow no higher level
      {Told(kShield, 3, 1), "Tab2", {"Raise", "Cost"}, {"MostStars", "Exchange"}},
      // Fragments can only be exchanged when the treasure also has the highest level.
      {Told(kShield, 9, 5), "Tab2", {"MostStars", "Cost"}, {"Raise", "Exchange"}},
      {Told(kShield, 15, 5), "Tab2", {"MostStars", "Exchange"}, {"Raise", "Cost"}},
      {Told(kShield, 15, 5), "Tab3", {"Raise", "Cost"}, {"MostStars", "Factor4"}},
      {Told(kShield, 15, 8), "Tab3", {"MostStars", "Cost"}, {"Raise"}},
      {Told(kShield, 14, 5), "Tab3", {"Levels"}, {"Stars"}},  // it doesn't awaken below level 15
  };
  for (const Case& t : cases) {
    // Each case gets a new game and page, so no tab or treasure carries over from the one before.
    Detail game({t.told}, kShield);
    ASSERT_TRUE(game.tap(kHalidomDetail, t.tab));
    const std::string which = std::string(t.tab) + " of " + t.told.ShortDebugString();
    for (const char* control : t.shown) EXPECT_TRUE(game.shows(control)) << control << ", " << which;
    for (const char* control : t.hidden) EXPECT_FALSE(game.shows(control)) << control << ", " << which;
  }
}

TEST(TreasureDetail, OpensExchangeOfTreasureWithSpareFragments) {
  Detail game({Told(kShield, 15, 5), Told(4, 15, 5), Told(kLyre, 15, 5)}, kLyre);
  game.hold(5304, 25);  // fragments of the sandals; ten make one shard
  ASSERT_TRUE(game.tap(kHalidomDetail, "Tab3"));
  // The lyre needs shards of the quality below. The sandals have spare fragments for them.
  const Node lesser = UI_GetNode(UI_GetNode(game.page(), "Cost"), "Material1");
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(lesser, "Source")));
  const ListView ways = UI_GetListView(UI_GetPageLayerByName("UI/Hero_ItemSource"), "List");
  ASSERT_EQ(ways.getItemsCount(), 1);
  ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(ways.getItem(0), "Go")));
  // Go leaves the lyre, shows treasure 4 and opens its count dialog without another tap.
  EXPECT_EQ(HalidomDetail_Shown().id, 4);
  ASSERT_TRUE(UI_HasPageLayer(kCount));
  // With 25 fragments, two shards are possible and five fragments remain. Plus raises the count to
  // 2, and the request carries this number of shards along with the id of the fragments.
  ASSERT_TRUE(game.tap(kCount, "Plus"));
  ASSERT_TRUE(game.tap(kCount, "Ok"));
  const auto request = game.sent<protocol::HalidomPieceInfo>(HALIDOM_EXCHANGE_PIECE_REQ);
  EXPECT_EQ(request.pieceid(), 5304);
  EXPECT_EQ(request.piecenum(), 2);
  game.deliver(HALIDOM_EXCHANGE_PIECE_ACK, protocol::SingleInt32());
  EXPECT_FALSE(UI_HasPageLayer(kCount)) << "the dialog doesn't open again";
}
