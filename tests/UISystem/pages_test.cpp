/*
 * Exercises several pages from the outside: the mist between scenes, the diamond shop, the page
 * that sends a march, and a page that can't be opened. Account data and server messages are set up
 * first, because the pages read them when they open. The tests then use the controls as a player
 * would and check the callbacks, the resulting page or the march request sent to the server.
 */
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "Enum/Hero.h"
#include "Enum/March.h"
#include "UISystem/UIManager.h"
#include "core/Host.h"
#include "core/Waiting.h"
#include "gamestate/WorldMapState.h"
#include "hero/HeroPower.h"
#include "host/AccountData.h"
#include "host/Screen.h"
#include "outside/Loading.h"
#include "outside/SendPage.h"
#include "outside/Soldier.h"
#include "outside/Union.h"
#include "protobuf/hero.pb.h"
#include "protobuf/herofight.pb.h"
#include "protobuf/march3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/DiamondShop.h"
#include "support/City.h"

// Two quick taps on the button between city and map must not load two scenes.
TEST(Loading, SecondMistTransitionReplacesTheFirst) {
  Game game;
  int first = 0, second = 0;
  Loading_MistClose([&] { ++first; }, 0.6, 0.45);
  game.run(0.3);
  // The second call comes before the first callback has run. From here on the first must never
  // run, and the second must run exactly once.
  Loading_MistClose([&] { ++second; }, 0.6, 0.45);
  game.run(0.4);
  EXPECT_EQ(second, 0);
  game.run(5);
  EXPECT_EQ(first, 0);
  EXPECT_EQ(second, 1);
}

TEST(Loading, RunsTheCallbackOfTheStateAfterTheMistOpens) {
  Game game(enGameState_WildMap);
  std::string order;
  // The game is on the map, so this callback for the city must stay silent and only the one for
  // the map runs.
  Loading_SetEnterFunc(enGameState_MainCity, [&] { order += "focus "; });
  gamestate_worldmapstate_SetEnterFunc([&] { order += "map "; });
  Loading_MistOpen(5.3, 0.9);
  game.run(0.5);
  EXPECT_EQ(order, "");
  game.run(1);
  EXPECT_EQ(order, "map ");
}

TEST(DiamondShop, TabListsItsPacksUntilTheyAreCleared) {
  Game game;
  protocol::IAPListInfo list;
  // Packs 11 and 13 belong to tab 1 and pack 12 to tab 2. The tab must list its packs in the order
  // of the message, so 13 comes second.
  for (const auto& [id, tab] : {std::pair{11, 1}, {12, 2}, {13, 1}}) {
    protocol::IAPPackageInfo& package = *list.add_list();
    package.set_id(id);
    package.set_subscribe(tab);
  }
  g_IAPListInfo = Held(list);
  MainMenuBar_SetForceTypeDiamondShop(1);
  ASSERT_EQ(MainMenuBar_GetIapListByType().size(), 2u);
  EXPECT_EQ(MainMenuBar_GetIapListByType()[1]->id(), 13);
  ClearIAPInfo();
  EXPECT_TRUE(MainMenuBar_GetIapListByType().empty());
}

TEST(SendPage, LimitsAMarchToItsCapacityAndTheSoldiersInTheCity) {
  Game game;
  GetAccountData().SetFloatParam(Account::MaxArmyCountPercent, 1);
  const int64_t most = Soldier_SendNew_GetMaxSendNum();
  // The city holds most + 390 soldiers, more than one march can carry, so the capacity is what
  // limits the march. Neither kind of soldier reaches it alone.
  GetAccountData().GetTroopInfo().AddCityTroops(1, most - 10);
  GetAccountData().GetTroopInfo().AddCityTroops(2, 400);
  Soldier_Send_SetConfirmForceMarchByClient(true);
  Soldier_Send_OpenSendPage({.dstX = 7, .dstY = 9, .marchType = MARCH_OCCUPY});
  const Page page = UI_GetPageLayerByName("UI/Soldier_SendNew");
  const ListView rows = UI_GetListView(page, 109);
  ASSERT_EQ(rows.getItems().size(), 2u);
  EXPECT_FALSE(zgame::Screen_Tap(UI_GetButton(page, 211)));  // no soldier is selected
  // Half of the 400 soldiers in the second row are 200. The button in the first row then fills up
  // the march: of its most - 10 soldiers only most - 200 still fit.
  EXPECT_TRUE(zgame::Screen_Slide(UI_GetSlider(rows.getItem(1), 203), 50));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(rows.getItem(0), 5)));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 211)));

  const auto march = game.sent<protocol::MarchReqInfo>(MARCH_REQ);
  ASSERT_EQ(march.troops_size(), 2);
  EXPECT_EQ(march.troops(0).armycount(), most - 200);
  EXPECT_EQ(march.troops(1).armycount(), 200);
  EXPECT_EQ(march.dsty(), 9);
  EXPECT_FALSE(march.needcheckshield());
  EXPECT_FALSE(UI_GetPageLayerByName("UI/Soldier_SendNew"));
}

TEST(SendPage, LeadingHerosRankSetsTheMarchCapacity) {
  City game({{MainCity_Type_BathHouse, 20}});
  GetAccountData().SetFloatParam(Account::MaxArmyCountPercent, 1);
  // There are plenty of soldiers, so that only the capacity can limit the march.
  GetAccountData().GetTroopInfo().AddCityTroops(1, 1'000'000);
  protocol::HeroList heroes;
  // The two heroes differ in rank, 0 and 9, so that it matters which of them leads.
  for (const auto& [id, rank] : {std::pair{1, 0}, {2, 9}}) {
    protocol::BaseHero& hero = *heroes.add_list();
    hero.set_id(id);
    hero.set_status(HERO_IN_CITY);
    hero.set_advlevel(rank);
  }
  game.deliver(SYNC_HERO_LIST, heroes);
  protocol::SyncHeroMiscFunc army;
  army.add_list()->set_func(HERO_SLG_FORMATION);
  // The formation names hero 2, and the QuickHeroes button below puts that hero in the lead.
  army.mutable_list(0)->add_posherolist()->set_heroid(2);
  game.deliver(SYNC_HERO_MISCFUNC, army);

  Soldier_Send_OpenSendPage({.dstX = 7, .dstY = 9, .marchType = MARCH_OCCUPY});
  const Page page = UI_GetPageLayerByName("UI/Soldier_SendNew");
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(UI_GetNode(page, "Heroes"), "QuickHeroes")));
  // The slider goes to its end after the hero has been chosen, because the hero determines how
  // many soldiers that is.
  EXPECT_TRUE(zgame::Screen_Slide(UI_GetSlider(UI_GetListView(page, 109).getItem(0), 203), 100));
  EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, 211)));
  const auto march = game.sent<protocol::MarchReqInfo>(MARCH_REQ);
  EXPECT_EQ(march.heroid(), 2);
  ASSERT_EQ(march.troops_size(), 1);
  EXPECT_EQ(march.troops(0).armycount(), Hero_Hall_GetMaxSendSoldierNum(2));
  // Without this check the test would also pass if the hero added nothing to the capacity.
  EXPECT_GT(march.troops(0).armycount(), Soldier_SendNew_GetMaxSendNum());
}

TEST(Pages, MissingPageShowsATipAndClosesTheSpinner) {
  Game game;
  // The spinner is started here so that the test can see the failed opening of the page close it.
  WaitingConnnect_Start();
  Union_OtherMemberReq(901);
  EXPECT_FALSE(UI_GetPageLayerByName("UI/Waiting_connect").isShown());
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
}
