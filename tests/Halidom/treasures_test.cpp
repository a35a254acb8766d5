/*
 * Tests the main page of the treasures: how it opens, sorts, filters and composes them, how
 * collections add bonuses, and when a treasure can be improved. The fixture plays the server and
 * sends treasures either as a whole list or one at a time. The page needs a request from the
 * player before the responses, so list alone stores treasures without opening anything, while open
 * goes through the full exchange. Filters and treasures live outside the page and outlast a
 * refresh.
 */
#include "Halidom/Treasures.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Halidom/Buffs.h"
#include "Halidom/Collections.h"
#include "Halidom/Detail.h"
#include "Halidom/Growth.h"
#include "Halidom/Lists.h"
#include "Halidom/MainPage.h"
#include "UISystem/UI.h"
#include "host/Screen.h"
#include "protobuf/common.pb.h"
#include "protobuf/titan3.pb.h"
#include "support/City.h"
#include "support/Tables.h"

namespace {
constexpr int kShield = 1, kLyre = 2, kFleece = 3, kSandals = 4, kBow = 5, kGirdle = 7;

// A short description of a treasure, with defaults for one that was just obtained: level 1, no
// stars, no experience and not a favourite.
struct Told {
  int id, level = 1, star = 0;
  bool favourite = false;
  int64_t exp = 0;
};
// Works for both messages that describe a treasure here, BaseTitanInfo in lists and notifications
// and HalidomInfo in responses, because their setters have the same names. The favourite flag
// travels as the status.
template <class Message>
Message Make(const Told& told) {
  Message message;
  message.set_id(told.id);
  message.set_level(told.level);
  message.set_starlv(told.star);
  message.set_status(told.favourite);
  message.set_exp(told.exp);
  return message;
}

struct Gallery : City {
  void list(const std::vector<Told>& treasures) {
    protocol::ProTitanList list;
    for (const Told& told : treasures) *list.add_list() = Make<protocol::BaseTitanInfo>(told);
    deliver(HALIDOM_LIST_NTF, list);
  }
  // Follows the order of a real opening: request, list, raffle response. The last one is empty
  // because these tests need it just to let the page appear.
  void open(const std::vector<Told>& treasures) {
    Halidom_ListReq();
    list(treasures);
    deliver(HALIDOM_RAFFLE_INFO_ACK);
  }
  void hold(int item, int count) { GetAccountData().UpdateProItemData(item, count); }

  static Page main() { return UI_GetPageLayerByName(kHalidomMain); }
  // index: starts at 0
  static Node cell(const char* panel, int index) {
    // The list has rows of four cells with tags from 1. Index 4 is thus the first cell of the
    // second row: 4 / 4 = 1 and 4 % 4 + 1 = 1.
    return UI_GetListView(UI_GetNode(main(), panel), "List").getItem(index / 4).getChildByTag(index % 4 + 1);
  }
  static bool touch(const Node& node) { return zgame::Screen_Tap(node); }
  static std::string read(const Node& parent, const char* control) { return UI_GetText(parent, control).getString(); }
};
}  // namespace

TEST(Treasures, PageOpensOnRequestWithSortedTreasures) {
  Gallery game;
  game.list({{kShield}});
  EXPECT_FALSE(game.main()) << "nobody requested the page";
  game.open({{kFleece, 10, 3}, {kShield, 1, 0, true}, {6, 10, 3}, {kLyre, 15, 5}});
  ASSERT_TRUE(game.main());
  // The favourite comes first and the lyre, with level 15 and five stars, last. Treasure 6 and the
  // fleece are equal in level and stars, and 6 goes ahead although it was sent later.
  EXPECT_EQ(Halidom_GetOwnList(), (std::vector<int>{kShield, 6, kFleece, kLyre}));
  EXPECT_EQ(game.read(game.cell("Own", 1), "Level"), "10");
  EXPECT_TRUE(game.cell("Own", 0).isVisible());

  // A new treasure is marked as new until the player opens it. An update of another treasure doesn't mark it.
  game.deliver(HALIDOM_INFO_NTF, Make<protocol::BaseTitanInfo>({kBow}));
  game.deliver(HALIDOM_INFO_NTF, Make<protocol::BaseTitanInfo>({kLyre, 15, 5}));
  // The bow takes index 4 behind the four sorted treasures, despite its level of 1. The lyre keeps
  // index 3 and shows that an update leaves the mark off.
  EXPECT_TRUE(UI_GetNode(game.cell("Own", 4), "New").isVisible());
  EXPECT_FALSE(UI_GetNode(game.cell("Own", 3), "New").isVisible());
  ASSERT_TRUE(game.touch(UI_GetNode(game.cell("Own", 4), "Detail")));
  EXPECT_FALSE(UI_GetNode(game.cell("Own", 4), "New").isVisible());
}

TEST(Treasures, PageOpensAgainAfterAllPagesWereClosed) {
  Gallery game;
  Halidom_ListReq(SOLO_EVENT_HALIDOM_3_CHEST_TOTAL_PAY);
  game.list({{kShield}});
  EXPECT_EQ(game.sent<protocol::SingleInt32>(HALIDOM_RAFFLE_INFO_REQ).id(), SOLO_EVENT_HALIDOM_CHEST)
      << "the event has ended";
  // The raffle response hasn't arrived yet, so this opening is cut off halfway. Whatever it leaves
  // behind must not stop the next request from opening the page.
  UI_CloseAllPageLayerByZOrder();
  game.open({{kShield}});
  EXPECT_TRUE(game.main());
}

TEST(Treasures, FilterHidesTreasuresWithoutChosenBonuses) {
  Gallery game;
  game.open({{kShield, 3}, {kLyre, 2}, {kFleece}});
  // Old filters are cleared first, so each call replaces the choice instead of adding to it.
  // Sorting rebuilds the list of own treasures, and the refresh then shows the result.
  const auto filter = [](std::vector<int> buffs) {
    Haildom_ClearFilterType();
    std::ranges::for_each(buffs, HaildomSetFilterBuff);
    Halidom_FilterBuffSort(kFilterOwn);
    Halidom_RefreshMainPage();
  };
  // The bonuses are read from the treasures at the levels they have here, so the test doesn't
  // depend on fixed ids.
  const int ofShield = HalidomDetail_GetLevelBuff(kShield, 3)[0].id, ofLyre = HalidomDetail_GetLevelBuff(kLyre, 2)[0].id;
  // One matching bonus is enough for a treasure to stay, as neither needs to have both. The lyre
  // with level 2 goes before the shield with level 3, and the fleece is hidden.
  filter({ofShield, ofLyre});
  EXPECT_EQ(Halidom_GetOwnList(), (std::vector<int>{kLyre, kShield}));
  game.deliver(HALIDOM_INFO_NTF, Make<protocol::BaseTitanInfo>({kGirdle}));
  EXPECT_EQ(Halidom_GetOwnList(), (std::vector<int>{kLyre, kShield})) << "the new treasure has other bonuses";
  // The fleece is missing from the filtered list but still counts as owned. Filtering must not
  // touch the treasure itself.
  EXPECT_TRUE(Treasure_Get(kFleece).own);
  filter({ofShield});
  EXPECT_EQ(Halidom_GetOwnList(), (std::vector<int>{kShield}));

  // None of these treasures has this bonus, so the list is empty and the page shows its hint
  // instead.
  filter({9999});
  EXPECT_TRUE(UI_GetNode(game.main(), "None").isVisible());
  Halidom_RefreshMainPage();
  EXPECT_TRUE(UI_GetNode(game.main(), "None").isVisible()) << "also after another refresh";
  // Leaving the tab and coming back drops the filter. All four treasures return: the three from
  // the start and the girdle that arrived in between.
  ASSERT_TRUE(game.tap(kHalidomMain, "Tab2"));
  ASSERT_TRUE(game.tap(kHalidomMain, "Tab1"));
  EXPECT_EQ(Halidom_GetOwnList().size(), 4u);
}

TEST(Treasures, ComposesTheTappedTreasure) {
  Gallery game;
  game.hold(5301, 30);
  game.hold(5304, 30);
  game.open({});
  ASSERT_TRUE(game.tap(kHalidomMain, "Tab2"));
  EXPECT_TRUE(UI_GetNode(game.main(), "ComposeDot").isVisible());
  const Node first = game.cell("Others", 0);
  // Both the shield and the sandals have 30 of 30 fragments. The sandals come first despite their
  // higher id, so the request has to take its id from the tapped cell and not from the order of
  // ids.
  EXPECT_EQ(game.read(first, "Pieces"), "30/30");
  ASSERT_TRUE(game.touch(UI_GetNode(first, "Detail")));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(HALIDOM_STAR_LEVEL_REQ).id(), kSandals);

  // The fragments are used up before the response arrives. The sandals must then leave the list of
  // treasures ready to compose, while the shield stays.
  game.hold(5304, 0);
  game.deliver(HALIDOM_STAR_LEVEL_ACK, Make<protocol::HalidomInfo>({kSandals}));
  EXPECT_EQ(Treasure_List(ENUM_HALIDOM_READYTOCOMPOSE), (std::vector<int>{kShield}));
  EXPECT_FALSE(UI_HasPageLayer("UI/Ui_Halidom_LevelUPSucc")) << "the treasure is new, so no star was added";
}

TEST(Treasures, CollectionsAddBonusesOfAllReachedLevels) {
  Gallery game;
  game.open({{kShield}});
  protocol::HalidomBondList bonds;
  bonds.add_info()->set_id(1);
  bonds.mutable_info(0)->set_bondlevel(9);  // more than the collection has
  game.deliver(HALIDOM_BOND_LIST_ACK, bonds);
  double sum = 0;
  for (const TreasureBuff& buff : Halidom_GroupData()) sum += buff.amount;
  // The collection has three levels with bonuses of 1, 2 and 3. The level of 9 is cut to these
  // three, and their amounts add up to 6, which is also what the row shows as a percentage.
  EXPECT_EQ(sum, 1 + 2 + 3);

  ASSERT_TRUE(game.tap(kHalidomMain, "Tab3"));
  const Node row = UI_GetListView(UI_GetNode(game.main(), "Collections"), "List").getItem(0);
  EXPECT_EQ(game.read(row, "Bonus"), TreasureBuff{101}.name() + "+6%");
  ASSERT_TRUE(game.touch(UI_GetNode(row, "Open")));
  const ListView levels = UI_GetListView(UI_GetPageLayerByName("UI/Ui_Halidom_GroupPop"), "List");
  ASSERT_EQ(levels.getItemsCount(), 3);
  // The shield is owned, so the first member is uncovered. The second member isn't owned and keeps
  // its cover.
  EXPECT_FALSE(UI_GetNode(UI_GetNode(levels.getItem(0), "Member1"), "Cover").isVisible());
  EXPECT_TRUE(UI_GetNode(UI_GetNode(levels.getItem(0), "Member2"), "Cover").isVisible());
}

TEST(Treasures, DetectWhenTheNextStepIsAffordable) {
  Gallery game;
  game.hold(19401, 2);  // gives 200 experience
  // The last three fields are the expected answers: enough for the next level, for the next star,
  // and for a blessing.
  struct Case {
    Told told;
    std::vector<std::pair<int, int>> owned;
    bool level, star, awakens;
  };
  // In the third case, the stored 300 and the 200 from the items make 500, which covers the 450
  // needed. The second case lacks the stored part and fails with 200.
  for (const Case& t : std::vector<Case>{
           {{kShield, 1}, {}, true, false, false},                 // the next level needs 200
           {{kShield, 2}, {}, false, false, false},                // the next level needs 450
           {{kShield, 2, 0, false, 300}, {}, true, false, false},  // the treasure already has 300 of them
           {{kShield, 1, 1}, {{5301, 20}}, true, true, false},     // for a star, only the fragments are checked
           {{kShield, 15, 5}, {{5301, 99}}, false, false, false},  // a blessing also needs other items
           {{kShield, 15, 5}, {{5301, 20}, {19406, 30}, {19411, 4}}, false, false, true},   // a blessing with all its items
           {{kShield, 14, 5}, {{5301, 20}, {19406, 30}, {19411, 4}}, false, false, false},  // its level is too low
       }) {
    // Sets all three items to zero first, so that no case inherits the stock of the one before.
    // The two experience items stay for the whole test.
    for (const int item : {5301, 19406, 19411}) game.hold(item, 0);
    for (const auto& [item, count] : t.owned) game.hold(item, count);
    // The treasure is built here and handed to the checks without being stored, so the result
    // depends on this value and the items held.
    const Treasure treasure = Treasure_Of(Make<protocol::HalidomInfo>(t.told));
    const std::string which = "level " + std::to_string(t.told.level) + ", star " + std::to_string(t.told.star);
    EXPECT_EQ(HalidomDetail_SubTabShowLevelUpTips(treasure), t.level) << which;
    EXPECT_EQ(HalidomDetail_SubTabShowStarUpTips(treasure), t.star) << which;
    // With true, the same check asks about a blessing instead of a star. That is why the case with
    // level 15 expects false above and true here.
    EXPECT_EQ(HalidomDetail_SubTabShowStarUpTips(treasure, true), t.awakens) << which;
  }
}
