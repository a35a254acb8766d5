/*
 * Drives the page on which the player picks heroes for a march, a campaign or a rally, and checks
 * the formation and march requests it sends. DeliverHeroes sets up the heroes, Choose taps a place
 * in the list to add a hero or take it out again, and a tap on the send button either sends or is
 * held back. Numbering differs: places in the list and slots on the page start at 1, positions in
 * requests and saved formations at 0.
 */
#include "hero/Formation.h"

#include "Enum/Item.h"
#include "Enum/March.h"
#include "UISystem/UI.h"
#include "core/UserRecords.h"
#include "host/AccountData.h"
#include "host/Screen.h"
#include "outside/SendPage.h"
#include "protobuf/herofight.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/rally2.pb.h"
#include "support/City.h"
#include "support/Heroes.h"

using protocol::BaseHero;

namespace {
constexpr char kPage[] = "UI/Hero_Formation";
constexpr int kMonster = 102;  // a monster with a formation, so the game saves the player's formation against it

Node Cell(int place) { return UI_GetListView(UI_GetPageLayerByName(kPage), "Heroes").getItem(0).getChildByTag(place); }
bool Choose(int place) { return zgame::Screen_Tap(UI_GetNode(Cell(place), "Choose")); }
bool IsSlotFilled(int slot) {
  return UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kPage), "Slot" + std::to_string(slot)), "Hero").isVisible();
}
// All have the same power, so the page lists them by ID: 1, 2 and 4. Hero 3 is on a march.
void DeliverHeroes(Game& game) {
  BaseHero away = MakeHero(3, 40);
  away.set_status(HERO_MARCH);
  // The delivery order 4, 2, 1 differs from the order on the page, so the page has to sort by
  // itself.
  Deliver(game, {MakeHero(4, 10), MakeHero(2, 20), MakeHero(1, 30), away});
}
const SendPage kMarch{.srcX = 1,
                      .srcY = 2,
                      .dstX = 3,
                      .dstY = 4,
                      .marchType = 5,
                      .subType = 6,
                      .sendType = SEND_TYPE_ATTACK_WILD_MONSTER,
                      .params = {7, kMonster}};
}  // namespace

TEST(Formation, SendsHeroesAgainstAMonsterAndSavesTheFormation) {
  City game;
  DeliverHeroes(game);
  Soldier_Send_OpenSendPage(kMarch);
  ASSERT_TRUE(game.tap(kPage, "Send"));
  EXPECT_FALSE(game.wasSent(MARCH_REQ));  // the formation is empty
  game.run(3);
  EXPECT_FALSE(Cell(4).isVisible());
  // Heroes 2, 1 and 4 take slots 1, 2 and 3. Once hero 2 leaves, heroes 1 and 4 keep slots 2 and
  // 3, which the request gives as positions 1 and 2.
  for (const int place : {2, 1, 3}) ASSERT_TRUE(Choose(place));
  ASSERT_TRUE(Choose(2));  // leaves the formation, and the slot stays empty
  EXPECT_FALSE(IsSlotFilled(1));
  ASSERT_TRUE(game.tap(kPage, "Send"));
  EXPECT_FALSE(game.wasSent(MARCH_REQ));  // the player must confirm it, because one more hero could go
  game.run(0.5);
  ASSERT_TRUE(game.tap("UI/ui_messageBox", "Right"));

  const auto formation = game.sent<protocol::MiscFuncHeroList>(SET_HERO_MISCFUNC_REQ);
  EXPECT_EQ(formation.func(), HERO_PVWM_FORMATION);
  EXPECT_EQ(formation.posherolist(1).heroid(), 4);
  EXPECT_EQ(formation.posherolist(1).pos(), 2);
  const auto march = game.sent<protocol::MarchReqInfo>(MARCH_REQ);
  // The text contains every field that is set, so an unexpected one fails, too. Hero 1 leads and
  // hero 4 follows.
  EXPECT_EQ(
      march.ShortDebugString(),
      "SrcX: 1 SrcY: 2 DstX: 3 DstY: 4 MarchType: 5 SubType: 6 HeroID: 1 Param: 7 NeedCheckShield: true SlaveHeroList: 4");
  EXPECT_EQ(GameFormationRecord_GetFormation(kMonster), (SavedFormation{{1, 1}, {4, 2}}));
  game.run(1);
  Soldier_Send_OpenSendPage(kMarch);
  EXPECT_TRUE(!IsSlotFilled(1) && IsSlotFilled(2) && IsSlotFilled(3));
}

TEST(Formation, CampaignAllowsAllHeroesAndSendsNoMarch) {
  City game;
  DeliverHeroes(game);
  Hero_Formation_OpenCampaign();
  // Place 4 is hero 3, whose march doesn't matter here.
  for (int place = 1; place <= 4; ++place) ASSERT_TRUE(Choose(place));
  ASSERT_TRUE(game.tap(kPage, "Send"));
  EXPECT_EQ(game.sent<protocol::MiscFuncHeroList>(SET_HERO_MISCFUNC_REQ).func(), HERO_PVE_FORMATION);
  EXPECT_EQ(game.sent<protocol::MiscFuncHeroList>(SET_HERO_MISCFUNC_REQ).posherolist_size(), 4);
  EXPECT_FALSE(game.wasSent(MARCH_REQ));
  EXPECT_FALSE(UI_HasPageLayer(kPage));
}

TEST(Formation, ShowsATipForTheSixthHero) {
  City game;
  Deliver(game, {MakeHero(1), MakeHero(2), MakeHero(3), MakeHero(4), MakeHero(5), MakeHero(6)});
  Hero_Formation_OpenCampaign();
  // Rows hold four heroes: the fifth, with index 4, is in row 4 / 4 = 1 under tag 4 % 4 + 1 = 1.
  // The check before each tap proves that five heroes bring no tip.
  for (int hero = 0; hero < 6; ++hero) {
    EXPECT_FALSE(UI_HasPageLayer("UI/UI_Tips"));
    const Node row = UI_GetListView(UI_GetPageLayerByName(kPage), "Heroes").getItem(hero / 4);
    ASSERT_TRUE(zgame::Screen_Tap(UI_GetNode(row.getChildByTag(hero % 4 + 1), "Choose")));
  }
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
}

TEST(Formation, LimitsHeroesToTheFreePlacesOfARally) {
  City game;
  DeliverHeroes(game);
  game.own(RES_REBEL_POINT, 4);
  protocol::GetPreRallyInfoNtf target;
  target.set_totalheronum(5);
  target.set_heronum(4);
  game.deliver(GET_PRE_RALLY_INFO_NTF, target);  // without a request
  EXPECT_FALSE(UI_HasPageLayer(kPage));

  SendPage rally = kMarch;
  rally.sendType = SEND_TYPE_JOIN_RALLY_XERXES;
  Soldier_Send_OpenSendPage(rally);
  EXPECT_FALSE(UI_HasPageLayer(kPage));
  game.deliver(GET_PRE_RALLY_INFO_NTF, target);
  // The page accepts more heroes than fit: 5 - 4 = 1 place is free and 2 are chosen. Only sending
  // is refused.
  ASSERT_TRUE(Choose(1) && Choose(2));
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName(kPage), "Places").getString(), "2/1");
  EXPECT_FALSE(game.tap(kPage, "SendRally"));  // too few spear points
  game.own(RES_REBEL_POINT, 5);
  // With 5 points the button can be tapped once the page is refreshed, but no request goes out
  // while two heroes are chosen.
  Hero_Formation_RefreshOtherInfo();
  ASSERT_TRUE(game.tap(kPage, "SendRally"));
  EXPECT_FALSE(game.wasSent(RALLY_REINFORCE_REQ));
  game.run(3);
  ASSERT_TRUE(Choose(1));
  ASSERT_TRUE(game.tap(kPage, "SendRally"));
  EXPECT_EQ(game.sent<protocol::RallyReinforceInfo>(RALLY_REINFORCE_REQ).heroid(), 2);
}
