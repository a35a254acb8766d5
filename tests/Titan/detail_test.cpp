/*
 * Runs the titan detail page and its skill page against a simulated server: a test sets the owned
 * titans and item counts, opens a titan, taps, and checks the request or page that follows.
 * Responses and notifications are delivered by hand, which allows late, repeated or reordered
 * ones. The main rule under test is that the page stays with its titan while lists, levels and
 * items change around it. Many tests reach a limit from both sides or change the state while a
 * dialog is open.
 */
#include "Titan/Detail.h"
#include "Enum/Titan.h"
#include "Titan/Growth.h"
#include "protobuf/shop2.pb.h"
#include "support/Titans.h"

namespace {
constexpr char kPage[] = "UI/Titan_Detail";

std::string Name(int titan) { return GetGameTextChar(GetGameData(DataFileTitanBase, titan).GetChar("Name")); }
// The title has other text before the name. The space in front makes the whole name match, not
// just the end of a longer one.
bool Shows(int titan) { return Titans::text(kPage, "Title").ends_with(" " + Name(titan)); }
}  // namespace

TEST(TitanDetail, ArrowsBrowseComposableThenOwnThenOtherTitans) {
  Titans game;
  // Twenty fragments are enough to compose titan 6, which puts it in the first of the three lists.
  // The full path is then 6, 2, 4, 3, where 3 is neither owned nor composable.
  game.have(game.piecesOf(6), 20);
  game.owns({game.make(2), game.make(4)});
  TitanDetail_OpenTitan(6);
  EXPECT_FALSE(game.control(kPage, "Previous").isVisible());
  for (const int next : {2, 4, 3}) {
    ASSERT_TRUE(game.tap(kPage, "Next"));
    EXPECT_TRUE(Shows(next)) << next;
  }
  ASSERT_TRUE(game.tap(kPage, "Previous"));
  EXPECT_TRUE(Shows(4));
}

TEST(TitanDetail, ArrowsStayInOneListWithoutOwnTitans) {
  Titans game;
  game.have(game.piecesOf(6), 20);
  // With the middle list empty, the arrows don't jump across it: composable titan 6 has no next
  // titan, and titan 3 has no previous one.
  game.owns({});
  TitanDetail_OpenTitan(6);
  EXPECT_FALSE(game.control(kPage, "Next").isVisible());
  TitanDetail_OpenTitan(3);
  EXPECT_FALSE(game.control(kPage, "Previous").isVisible());
}

TEST(TitanDetail, KeepsItsTitanWhenTheListsChange) {
  Titans game;
  game.have(game.piecesOf(9), 50);
  game.owns({game.make(2)});
  TitanDetail_SetViewIndex(2);
  TitanDetail_SetViewType(ENUM_TITAN_NOTOWN);
  // Remembers the titan by id, since its index is about to go stale.
  const int shown = TitanDetail_GetViewDataIDByIndex(2);
  TitanDetail_OpenPage();
  // The titan just before the shown one becomes owned and leaves this list, so index 2 now belongs
  // to a different titan. A page that kept only the index would switch.
  game.deliver(TITAN_INFO_NTF, game.make(TitanDetail_GetViewDataIDByIndex(1)));
  UI_ClosePageLayerByName("UI/Titan_GetNew");
  ASSERT_TRUE(Shows(shown));
  // Enough fragments move the shown titan to the composable list, a second change that the page
  // must survive before the star request is sent with the right id.
  game.have(game.piecesOf(shown), 20);
  game.have(4511, 5);
  ASSERT_TRUE(game.tap(kPage, "StarUp"));
  EXPECT_EQ(game.sent<protocol::SingleInt32>(TITAN_STAR_LEVEL_REQ).id(), shown);
  game.deliver(TITAN_STAR_LEVEL_ACK, game.make(shown, 1, 1));
  EXPECT_TRUE(UI_HasPageLayer("UI/Titan_GetNew"));
  EXPECT_TRUE(Shows(shown));
}

TEST(TitanDetail, UsesExperienceItemsOneByOneOrForAWholeLevel) {
  Titans game;
  game.owns({game.make(2, 10, 2), game.make(3)});
  TitanDetail_OpenTitan(2);
  const Node items = game.control(kPage, "ExpItems");
  EXPECT_FALSE(UI_GetNode(items, "LevelUp").isEnabled());
  // The player has none of the items yet, so the tap must lead to their sources and send nothing.
  ASSERT_TRUE(game.touch(UI_GetNode(items, "Item1"), "Use"));
  EXPECT_FALSE(game.wasSent(TITAN_LEVEL_REQ));
  EXPECT_TRUE(UI_HasPageLayer("UI/Hero_ItemSource")) << "without the item, a tap opens its sources";
  UI_ClosePageLayerByName("UI/Hero_ItemSource");

  game.have(4501, 3);
  ASSERT_TRUE(game.touch(UI_GetNode(items, "Item2"), "Use"));
  const auto used = game.sent<protocol::TitanLevelReq>(TITAN_LEVEL_REQ);
  EXPECT_EQ(std::pair(used.id(), used.itemid()), std::pair(2, 4501));
  // Otherwise the request for the single item would still be found by the later check that nothing
  // was sent.
  game.forgetSent();

  game.have(4504, 2);
  ASSERT_TRUE(game.touch(items, "LevelUp"));
  // Both kinds have to go, because either could still supply experience for the dialog.
  for (const int item : {4501, 4504}) game.have(item, 0);
  EXPECT_FALSE(UI_HasPageLayer("UI/Titan_useexp")) << "the items are gone, so the dialog closes";
  game.have(4504, 2);
  ASSERT_TRUE(game.touch(items, "LevelUp"));
  game.deliver(TITAN_LEVEL_ACK, game.make(2, 11, 2));
  UI_ClosePageLayerByName("UI/Titan_LevelUPSucc");
  // The dialog was opened at level 10 and the titan is now at level 11, so the first confirmation
  // isn't carried out. The dialog stays open, and a second confirmation applies to the new level.
  ASSERT_TRUE(game.tap("UI/Titan_useexp", "Confirm"));
  EXPECT_FALSE(game.wasSent(TITAN_LEVEL_REQ)) << "the titan leveled up while the dialog was open";
  ASSERT_TRUE(game.tap("UI/Titan_useexp", "Confirm"));
  const auto risen = game.sent<protocol::TitanLevelReq>(TITAN_LEVEL_REQ);
  EXPECT_EQ(std::pair(risen.id(), risen.auto_()), std::pair(2, 1));

  game.deliver(TITAN_LEVEL_ACK, game.make(3, 15));
  EXPECT_FALSE(UI_HasPageLayer("UI/Titan_LevelUPSucc")) << "the page shows another titan";
  EXPECT_TRUE(Shows(2));
}

// A notification about the titan may arrive before the response, and the response may arrive twice.
TEST(TitanDetail, ShowsANewStarOnceWhicheverMessageComesFirst) {
  // If the notification comes first, the titan already has three stars when the response arrives,
  // so comparing stars at that moment would show nothing new. The success page must depend on the
  // pending request, which the first response uses up; the repeated one then finds none.
  constexpr char kSuccess[] = "UI/Titan_LevelUPSucc";
  for (const bool newsFirst : {false, true}) {
    Titans game;
    game.owns({game.make(2, 10, 2)});
    // Plenty of fragments and items, so that no shortage can stop the request.
    game.have(game.piecesOf(2), 1000);
    game.have(4511, 1000);
    TitanDetail_OpenTitan(2);
    ASSERT_TRUE(game.tap(kPage, "Tab3"));
    ASSERT_TRUE(game.tap(kPage, "StarUp"));
    if (newsFirst) game.deliver(TITAN_INFO_NTF, game.make(2, 10, 3));
    game.deliver(TITAN_STAR_LEVEL_ACK, game.make(2, 10, 3));
    EXPECT_TRUE(UI_HasPageLayer(kSuccess)) << newsFirst;
    UI_ClosePageLayerByName(kSuccess);
    game.deliver(TITAN_STAR_LEVEL_ACK, game.make(2, 10, 3));
    EXPECT_FALSE(UI_HasPageLayer(kSuccess)) << newsFirst;
  }
}

TEST(TitanDetail, OffersNoLevelBeyondTheHighest) {
  constexpr char kQuestion[] = "UI/Titan_useexp";
  Titans game;
  game.owns({game.make(2, 19, 2)});
  game.have(4504, 20);
  TitanDetail_OpenTitan(2);
  ASSERT_TRUE(game.touch(game.control(kPage, "ExpItems"), "LevelUp"));
  // The titan was at level 19 when the dialog opened and reaches its highest level behind it.
  // Unlike a rise to a level below the highest, this leaves nothing to confirm, so the dialog
  // closes without a request.
  game.deliver(TITAN_LEVEL_ACK, game.make(2, Titan_MostLevel(Titan_Get(2)), 2));
  ASSERT_TRUE(game.tap(kQuestion, "Confirm"));
  EXPECT_FALSE(UI_HasPageLayer(kQuestion));
  EXPECT_FALSE(game.wasSent(TITAN_LEVEL_REQ));
}

TEST(TitanDetail, BackKeyClosesTheCrewTipFirst) {
  Titans game;
  game.owns({game.make(2)});
  TitanDetail_OpenTitan(2);
  ASSERT_TRUE(game.tap(kPage, "Crew"));
  for (const bool stays : {true, false}) {
    zgame::Screen_ReleaseKey(zgame::Key_Back);
    game.run(1);
    EXPECT_EQ(UI_HasPageLayer(kPage), stays);
    // After the second key press the page is gone, so stays is tested first and the tip is looked
    // up only while its page exists.
    EXPECT_FALSE(stays && game.control(kPage, "CrewTip").isVisible());
  }
}

TEST(TitanDetail, HidesExperienceItemsAtTheHighestLevel) {
  Titans game;
  // Level 20 is the highest for a titan with two stars. The items are in stock, so their absence
  // can't be the reason for hiding them.
  game.owns({game.make(2, 20, 2)});
  game.have(4504, 2);
  TitanDetail_OpenTitan(2);
  EXPECT_TRUE(game.control(kPage, "Highest").isVisible());
  EXPECT_FALSE(game.control(kPage, "ExpItems").isVisible());
  const std::string exp = Text(UI_GetNode(game.control(kPage, "LevelPanel"), "Exp")).getString();
  // The text has the form "current/needed", and both halves must be equal to show a full bar.
  EXPECT_EQ(exp.substr(0, exp.find('/')), exp.substr(exp.find('/') + 1));
}

TEST(TitanDetail, ShowsStaminaAndRepairState) {
  Titans game;
  constexpr Color kGreen{43, 198, 54}, kYellow{255, 211, 57}, kRed{241, 44, 44};
  protocol::BaseTitanInfo titan = game.make(2);
  const int most = titan.curstamina();
  game.owns({titan});
  TitanDetail_OpenTitan(2);
  // Each pair of values surrounds a limit. With a full stamina of 100 they would be 51 for green,
  // 50 and 11 for yellow, and 10 for red, so exactly half is already yellow and exactly a tenth
  // already red.
  for (const auto& [left, color] :
       {std::pair{most / 2 + 1, kGreen}, {most / 2, kYellow}, {most / 10 + 1, kYellow}, {most / 10, kRed}}) {
    titan.set_curstamina(left);
    game.deliver(TITAN_INFO_NTF, titan);
    EXPECT_EQ(UI_GetNode(game.control(kPage, "Stamina"), "Bar").getColor(), color) << left;
  }
  titan.set_brokenstatus(1);
  // A repair that has started takes precedence: the titan still counts as broken, but only the
  // repair is shown.
  titan.mutable_prog()->set_progstart(1);
  game.deliver(TITAN_INFO_NTF, titan);
  EXPECT_TRUE(game.control(kPage, "Repairing").isVisible());
  EXPECT_FALSE(game.control(kPage, "Broken").isVisible());
  TitanDetail_OpenTitan(3);
  EXPECT_FALSE(game.control(kPage, "Stamina").isVisible()) << "the player doesn't own this titan";
}

TEST(TitanDetail, AsksForMissingResearchBeforeANewStar) {
  Titans game;
  game.owns({game.make(2, 10, 1)});
  TitanDetail_OpenTitan(2);
  ASSERT_TRUE(game.tap(kPage, "Tab3"));
  // The research is withdrawn after the tab is open, so the condition has to be checked at the tap
  // itself.
  game.knowsSoldiers(false);
  ASSERT_TRUE(game.tap(kPage, "StarUp"));
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_messageBox"));
  EXPECT_FALSE(game.wasSent(TITAN_STAR_LEVEL_REQ));
}

TEST(TitanDetail, ExchangesSpareFragmentsAtTheHighestStar) {
  Titans game;
  protocol::BaseTitanInfo titan = game.make(2, 10, 6);
  titan.set_canexchangepiece(true);
  titan.set_piecesexchangeid(102);
  // Both titans have six stars, but only titan 2 carries the server's permission, so that alone
  // decides whether the exchange appears.
  game.owns({titan, game.make(3, 10, 6)});
  game.have(game.piecesOf(2), 7);
  TitanDetail_OpenTitan(3);
  ASSERT_TRUE(game.tap(kPage, "Tab3"));
  EXPECT_FALSE(game.control(kPage, "Exchange").isVisible()) << "the server doesn't allow the exchange";
  TitanDetail_OpenTitan(2);
  EXPECT_FALSE(game.control(kPage, "StarUp").isVisible());
  ASSERT_TRUE(game.tap(kPage, "ExchangePieces"));
  // The number typed exceeds the seven fragments held, and the request must be cut down to 7.
  ASSERT_TRUE(zgame::Screen_Type(UI_GetNode(UI_GetPageLayerByName("UI/ui_bag_buy"), "Field"), "99"));
  ASSERT_TRUE(game.tap("UI/ui_bag_buy", "Ok"));
  const auto sent = game.sent<protocol::BatchExchange>(EXCHANGE_STORE_NEW_REQ);
  EXPECT_EQ(sent.id(), 102);
  EXPECT_EQ(sent.cnt(), 7);
}

TEST(TitanDetail, IgnoresADuplicateAttributesResponse) {
  Titans game;
  game.owns({game.make(2), game.make(3)});
  TitanDetail_OpenTitan(2);
  ASSERT_TRUE(game.tap(kPage, "Attributes"));
  game.deliver(TITAN_PROP_ACK);
  EXPECT_TRUE(UI_HasPageLayer("UI/Titan_AttrInfo"));
  UI_ClosePageLayerByName("UI/Titan_AttrInfo");
  game.deliver(TITAN_PROP_ACK);
  EXPECT_FALSE(UI_HasPageLayer("UI/Titan_AttrInfo")) << "no response is pending";
}

TEST(TitanSkill, LevelUpNeedsATitanLevelAndAnItem) {
  constexpr char kSkill[] = "UI/Titan_SkillDetail";
  Titans game;
  protocol::BaseTitanInfo titan = game.make(2, 10);
  titan.add_skill()->set_skillid(301);
  titan.mutable_skill(0)->set_skilllv(1);
  game.owns({titan});
  TitanDetail_OpenTitan(2);
  // The row for a skill level holds the price of reaching it, so row 2 applies to a skill at level
  // 1.
  const zgame::DataRow next = GetGameData(DataFileTitanskillAdvance, 301, 2);
  const auto marked = [&] { return UI_GetNode(game.control(kPage, "Skill1"), "SkillUp").isVisible(); };
  // One item short of the price; the mark may appear only once the full amount is there.
  game.have(next.GetInt("UpgradeItem"), next.GetInt("UpgradeCost") - 1);
  EXPECT_FALSE(marked());
  game.have(next.GetInt("UpgradeItem"), next.GetInt("UpgradeCost"));
  EXPECT_TRUE(marked());
  ASSERT_TRUE(game.touch(game.control(kPage, "Skill1"), "Skill"));
  ASSERT_TRUE(game.tap(kSkill, "LevelUp"));
  EXPECT_EQ(game.sent<protocol::TitanSkillLevelReq>(TITAN_SKILL_LV_REQ).skillid(), 301);

  titan.mutable_skill(0)->set_skilllv(2);
  game.deliver(TITAN_INFO_NTF, titan);
  game.deliver(TITAN_SKILL_LV_ACK, titan);
  EXPECT_FALSE(game.control(kSkill, "LevelUp").isVisible()) << "skill level 3 needs a higher titan level";
  EXPECT_TRUE(game.control(kSkill, "Tip").isVisible());
  UI_ClosePageLayerByName(kSkill);
  // Nothing but the skill page itself would show this level, so a response after closing must not
  // bring the page back.
  titan.mutable_skill(0)->set_skilllv(3);
  game.deliver(TITAN_SKILL_LV_ACK, titan);
  EXPECT_FALSE(UI_HasPageLayer(kSkill)) << "the player has closed the page";
}
