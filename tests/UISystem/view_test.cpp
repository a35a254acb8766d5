/*
 * Tests views that are opened through ViewHelper, above all a hero's skill list and the dialog for
 * one skill. A button in the list opens the dialog, the dialog sends the request to unlock the
 * skill, and the server's answer closes the dialog and removes the lock in the list. Skills loads
 * the skill table and plays the server's part. Other tests cover the handlers of a reopened view
 * and the replacement of rich text.
 */
#include "UISystem/View.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "hero/HeroSkillViews.h"
#include "host/AccountData.h"
#include "host/Screen.h"
#include "protobuf/hero.pb.h"
#include "support/Game.h"
#include "support/Tables.h"

namespace {
constexpr int kHero = 4, kOpen = 2798, kUnlock = 648;
// Skill 12 belongs to hero 5 and must not appear in the list of hero 4. 18702#3 is the price for
// unlocking: three of the item 18702.
constexpr char kSkills[] =
    "ID,HeroId,SkillName,SkillDesc,SkillIcon,SkillOdds,Param1,Unlock\n"
    "11,4,first,[p1] [p2],,2500,150,18702#3\n"
    "12,5,other,,,0,0,\n"
    "13,4,second,[p1] [p2],,10000,200,18702#3\n";

struct Skills : Game {
  Skills() { tables.load(DataFileHeroSkill, zgame::enDateKeyType_oneKey, kSkills); }
  ListView list() { return UI_GetListView(UI_GetPageLayerByName("UI/Hero_Skill_List"), 2799); }
  // Every skill is followed by a line, so the two skills of the hero are in rows 0 and 2.
  bool isLocked(int row) { return UI_GetNodeByName(list().getItem(row), "Lock").isVisible(); }
  void answer(int result) {
    protocol::NewHeroSkillUnlockAck answer;
    answer.set_result(result);
    deliver(NEW_HERO_SKILL_UNLOCK_ACK, answer);
  }
  Tables tables;
};
}  // namespace

TEST(HeroSkillViews, UnlocksASkillForItems) {
  Skills game;
  // Skill 13 is passed as already unlocked, so only skill 11 may show a lock.
  ViewHelper::pushView<HeroSkillListView>(kHero, std::vector{13});
  ASSERT_EQ(game.list().getItemsCount(), 4) << "two skills, with a line below each";
  EXPECT_TRUE(game.isLocked(0));
  EXPECT_FALSE(game.isLocked(2));

  zgame::Screen_Tap(UI_GetButton(game.list().getItem(0), kOpen));
  Button unlock = UI_GetButton(UI_GetPageLayerByName("UI/Hero_SkillDetail1"), kUnlock);
  EXPECT_FALSE(zgame::Screen_Tap(unlock)) << "the player doesn't have the items";
  // Exactly the price of skill 11. The dialog is closed and opened again, so that its button is
  // set up with the new number of items.
  GetAccountData().UpdateProItemData(18702, 3);
  zgame::Screen_Tap(UI_GetNodeByName(UI_GetPageLayerByName("UI/Hero_SkillDetail1"), "Close"));
  zgame::Screen_Tap(UI_GetButton(game.list().getItem(0), kOpen));
  unlock = UI_GetButton(UI_GetPageLayerByName("UI/Hero_SkillDetail1"), kUnlock);
  EXPECT_TRUE(zgame::Screen_Tap(unlock));
  const auto request = game.sent<protocol::NewHeroSkillUnlockReq>(NEW_HERO_SKILL_UNLOCK_REQ);
  EXPECT_EQ(std::pair(request.heroid(), request.skillid()), std::pair(kHero, 11));

  // A result other than 0 must leave the dialog open and its button usable, so that the player can
  // try again.
  game.answer(2);
  EXPECT_TRUE(UI_HasPageLayer("UI/Hero_SkillDetail1"));
  EXPECT_TRUE(zgame::Screen_Tap(unlock));
  game.answer(0);
  EXPECT_FALSE(UI_HasPageLayer("UI/Hero_SkillDetail1"));
  EXPECT_FALSE(game.isLocked(0));
}

TEST(HeroSkillViews, LateResponseUnlocksTheSkillThatWasPaidFor) {
  Skills game;
  // Enough for both skills, so the refused second tap below can't be due to missing items.
  GetAccountData().UpdateProItemData(18702, 6);
  ViewHelper::pushView<HeroSkillListView>(kHero, std::vector<int>{});
  ViewHelper::pushView<HeroSkillDetailDialog>(kHero, GetGameData(DataFileHeroSkill, 11));
  const Button unlock = UI_GetButton(UI_GetPageLayerByName("UI/Hero_SkillDetail1"), kUnlock);
  EXPECT_TRUE(zgame::Screen_Tap(unlock));
  EXPECT_FALSE(zgame::Screen_Tap(unlock)) << "the request is pending";
  // The page now shows skill 13 while the request for skill 11 is pending. The answer is delivered
  // with nothing but a result, so the skill has to be remembered from the request. Taking it from
  // the visible dialog would unlock the wrong row and close the wrong dialog.
  ViewHelper::pushView<HeroSkillDetailDialog>(kHero, GetGameData(DataFileHeroSkill, 13));
  game.answer(0);
  EXPECT_TRUE(UI_HasPageLayer("UI/Hero_SkillDetail1"));
  EXPECT_FALSE(game.isLocked(0));
  EXPECT_TRUE(game.isLocked(2));
}

TEST(View, ReopenedViewHasNoOldHandlers) {
  // Adds its handler only if asked to. The second view on the page adds none, so a tap that is
  // counted must come from a handler that the first view left behind.
  struct Counter : ViewBase {
    explicit Counter(int& taps, bool counts) : ViewBase("UI/simple_info"), m_taps(taps), m_counts(counts) {}
    void onStart() override {
      if (m_counts) getButton("Close").addTouchEventListener([this] { ++m_taps; });
    }
    // Refers to the variable of the test, so that the count can be read from outside the view.
    int& m_taps;
    bool m_counts;
  };
  Game game;
  int taps = 0;
  ViewHelper::pushView<Counter>(taps, true);
  ViewHelper::pushView<Counter>(taps, false);
  game.run(1);
  game.tap("UI/simple_info", "Close");
  EXPECT_EQ(taps, 0);
}

TEST(HeroSkillViews, DescriptionShowsOddsAndEffectInPercent) {
  Skills game;
  ViewHelper::pushView<HeroSkillListView>(kHero, std::vector<int>{});
  const auto description = [&](int row) {
    return RichText(UI_GetTextByName(game.list().getItem(row), "Description").getChildren().at(0)).getString();
  };
  // The first skill has odds of 2500, shown as 25, and a parameter of 150, shown as 1.5. The
  // second has odds of 10000, a certain effect, so the odds are left out: [p1] gets the parameter
  // 200 as 2, and nothing remains for [p2].
  EXPECT_EQ(description(0), "25 1.5");
  EXPECT_EQ(description(2), "2 [p2]");
}

TEST(ViewHelper, ResponsesReachOnlyViewsWithAnOpenPage) {
  Skills game;
  const zgame::DataRow skill = GetGameData(DataFileHeroSkill, 11);
  ViewHelper::pushView<HeroSkillDetailDialog>(kHero, skill);
  const auto second = ViewHelper::pushView<HeroSkillDetailDialog>(kHero, skill);
  // Both dialogs use the same page. The one opened last counts as the open view.
  EXPECT_EQ(ViewHelper::openedView<HeroSkillDetailDialog>(), second);
  UI_CloseAllPageLayerByZOrder();
  EXPECT_FALSE(ViewHelper::openedView<HeroSkillDetailDialog>());
  // An error without an open dialog must not show a tip.
  game.answer(1);
  EXPECT_FALSE(UI_HasPageLayer("UI/UI_Tips"));
}

TEST(View, NewRichTextReplacesTheOldOne) {
  Game game;
  Node parent = Node::create();
  Text place = Text::create();
  place.setTag(5);
  place.setContentSize(200, 40);
  parent.addChild(place);
  SetRichTextStringByTag(parent, 5, "old");
  // The second call has to remove the rich text of the first one. Otherwise both would be drawn
  // over each other and the place would have two children.
  EXPECT_EQ(SetRichTextStringByTag(parent, 5, "new").getString(), "new");
  EXPECT_EQ(place.getChildrenCount(), 1);
}
