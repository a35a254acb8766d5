/*
 * Loads small task tables, starts the jump of a task and checks which menu, page or request the
 * player ends up with. Quests, chapter missions and titan tasks each have their own jump function,
 * and jump commands enter through Util_JumpCmdStr. A table has to be loaded before the jump,
 * because the jump gets the ID of a row or the row itself. Jumps to buildings need time to finish,
 * so MenuOf lets the game run before it reads the menu.
 */
#include "gamestate/TaskJump.h"

#include "Enum/City.h"
#include "Enum/Cmd.h"
#include "Enum/GameState.h"
#include "ProgManager/Queues.h"
#include "UISystem/UIManager.h"
#include "core/GameData.h"
#include "core/Jump.h"
#include "gamestate/MainCityState.h"
#include "hero/HeroDetail.h"
#include "host/Clock.h"
#include "host/ZGUtils.h"
#include "login/UserInfo.h"
#include "outside/MainMenuBar.h"
#include "protobuf/login.pb.h"
#include "support/City.h"
#include "support/Heroes.h"
#include "support/Shops.h"
#include "support/Tables.h"

namespace {
// The header for quests and chapter missions. Each test appends rows with their values in this
// order.
constexpr char kColumns[] = "ID,INT_Type,INT_Class,INT_Param1,INT_Param2,INT_Param3,Guide\n";

// Lets the game run for 2 s, then returns the name of the building whose menu is open.
std::string MenuOf(City& city) {
  city.run(2);
  return UI_GetText(zgame::CZGUtils::GetCurrentControlPanel(), 1).getString();
}
}  // namespace

TEST(TaskJump, OpensTheMenuOfTheBuildingToUpgrade) {
  Tables tables;
  City city({{MainCity_Type_Senate, 1}});
  tables.load(DataFileQuest, zgame::enDateKeyType_oneKey, std::string(kColumns) + "1,1,101,1,1,0,1\n2,1,101,11,2,0,1\n");
  // These are IDs of the two rows above, not types of buildings. The building to upgrade is given
  // by INT_Param1: 1 in the first row and 11 in the second.
  const int agora = 1, senate = 2;
  CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_MAINMENU_UI, senate);
  EXPECT_EQ(MenuOf(city), "LC_BUILD_Name_Senate");

  // The agora needs a senate with a higher level.
  CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_MAINMENU_UI, agora);
  // The same menu as after the first jump, so the tip on the next line is what shows that the
  // player was redirected.
  EXPECT_EQ(MenuOf(city), "LC_BUILD_Name_Senate");
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));

  // If another building is under construction, the jump shows that one, so that the player can speed it up.
  city.put({MainCity_Type_Walls, 1, BSTATUS_UPGRADE});
  // Entering the city again makes it show the walls that were just added to its data.
  city.enter();
  const int64_t now = zgame::ServerTime();
  // The progress starts now and lasts 600,000 ms, which is 10 minutes, so it can't end during the
  // 2 s that MenuOf waits.
  AddBuildingProg(City::id(MainCity_Type_Walls), now, now + 600'000, false, {}, BSTATUS_UPGRADE);
  CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_MAINMENU_UI, agora);
  EXPECT_EQ(MenuOf(city), "LC_BUILD_Name_Walls");
}

// Some jump commands name buildings that a new city can't have yet.
TEST(TaskJump, ShowsTheRequiredBuildingInsteadOfAMissingOne) {
  City city({{MainCity_Type_Senate, 1}});
  Util_JumpCmdStr("focusbuildingmenu#" + std::to_string(MainCity_Type_Library));
  EXPECT_EQ(MenuOf(city), "LC_BUILD_Name_Senate");
  EXPECT_TRUE(UI_HasPageLayer("UI/UI_Tips"));
}

TEST(TaskJump, DelaysACityMissionUntilThePlayerArrives) {
  Tables tables;
  Game game(enGameState_WildMap);
  tables.load(DataFileChapterMission, zgame::enDateKeyType_oneKey, std::string(kColumns) + "1,8,0,203,0,0,0\n");
  CommUIFunc_ChapterTaskJump(1);
  EXPECT_FALSE(game.wasSent(RPG_GET_CHAPTER_REQ));
  // On the world map, the jump stores its action for the next entry into the city. This call
  // stands for that entry: it runs the action and returns true because there was one. The request
  // must not go out earlier.
  EXPECT_TRUE(gamestate_maincitystate_MistOpenEndEnterFuncExecute());
  EXPECT_TRUE(game.wasSent(RPG_GET_CHAPTER_REQ));
}

// The quest has a handler for its parameter and another one for its class. Only the first one may run.
TEST(TaskJump, ListsAlliancesOnlyForPlayersWithoutOne) {
  Tables tables;
  Game game;
  tables.load(DataFileQuest, zgame::enDateKeyType_oneKey, std::string(kColumns) + "1,5,518,1000,0,0,0\n");
  GetAccountData().SetPlayerAllianceID(7);
  CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_DUNGEON_UI, 1);
  // A member of alliance 7 must not ask for the list. This case comes first, so that no earlier
  // request can be mistaken for a new one.
  EXPECT_FALSE(game.wasSent(ALLIANCE_LIST_REQ));
  GetAccountData().SetPlayerAllianceID(0);
  CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_DUNGEON_UI, 1);
  EXPECT_TRUE(game.wasSent(ALLIANCE_LIST_REQ));
  protocol::CommonAckInfo answer;
  answer.set_api(ALLIANCE_LIST_REQ);
  // The answer joins the IDs of the alliances with "#", so "1#2" has to give a list with two
  // items.
  answer.set_msg("1#2");
  game.deliver(COMMON_ACK, answer);
  EXPECT_EQ(UI_GetListView(UI_GetPageLayerByName("UI/union_list"), "Alliances").getItemsCount(), 2);
  EXPECT_FALSE(UI_HasPageLayer("UI/Waiting_connect"));
  // This request would show that the second handler has run as well.
  EXPECT_FALSE(game.wasSent(EVENT_LIST_REQ));
}

TEST(TaskJump, OpensTheGearForATitansTask) {
  Tables tables;
  City game;
  // The second task needs hero 4, so he has to arrive before the jump. Its row names him in Param1
  // and slot 6 in Param3, while the first row names gear 12 in Param1.
  Deliver(game, {MakeHero(4)});
  tables.load(DataFileTitanAwakeQuest, zgame::enDateKeyType_oneKey,
              "ID,Type3,Param1,Param2,Param3\n1,7,12,3,0\n2,22,4,0,6\n");
  CommUIFunc_TitanTaskJump(GetGameData(DataFileTitanAwakeQuest, 1));
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName("UI/Gear_Forge"), "Name").getString(), "LC_EQUIP_Gear_12");
  UI_ClosePageLayerByName("UI/Gear_Forge");
  CommUIFunc_TitanTaskJump(GetGameData(DataFileTitanAwakeQuest, 2));
  EXPECT_EQ(Hero_Detail_GetCurrentHeroIDInPage(), 4);
  EXPECT_TRUE(UI_HasPageLayer("UI/ui_guide_Focus"));  // points at slot 6 of the hero's equipment
}

// The released game has external pages instead of the stand-in pages. Jumps must not depend on a stand-in page.
TEST(TaskJump, WorksWithExternalPages) {
  Tables tables;
  constexpr int kAchieve = 5;
  struct Task {
    int storage, kind, parameter = 0;
  };
  // Runs one task in a new city and returns a text that describes where the player ended up. Two
  // runs of the same task can then be compared without knowing the right page for each kind.
  const auto play = [&](const Task& task) {
    City city({{MainCity_Type_Senate, 9}, {MainCity_Type_Hospital}, {MainCity_Type_Library}, {MainCity_Type_Temple}});
    const std::string kind = std::to_string(task.kind), parameter = std::to_string(task.parameter);
    // One row serves the three tables, because the header holds the columns of both formats and
    // the kind is written to INT_Class and Type3. For example, quest kind 509 gives the row
    // 1,5,509,0,0,0,0,509,1,0,0.
    tables.load(task.storage, zgame::enDateKeyType_oneKey,
                "ID,INT_Type,INT_Class,INT_Param1,INT_Param2,INT_Param3,Guide,Type3,Param1,Param2,Param3\n1," +
                    std::to_string(kAchieve) + "," + kind + "," + parameter + ",0,0,0," + kind + ",1,0,0\n");
    MainMenuBar_OpenMainMenuBarForState(enGameState_MainCity);
    switch (task.storage) {
      case DataFileQuest: CommUIFunc_ExcuteRecommandTask(RECOMMONTASK_FROM_MAINMENU_UI, 1); break;
      case DataFileChapterMission: CommUIFunc_ChapterTaskJump(1); break;
      default: CommUIFunc_TitanTaskJump(GetGameData(task.storage, 1));
    }
    const std::string menu = MenuOf(city);
    // An open spinner means that the jump has sent a request. Its result would depend on the
    // server, so such runs count as equal.
    return UI_HasPageLayer("UI/Waiting_connect") ? "an answer" : menu + GetCurPageLayer().getName();
  };
  for (const Task& task : std::initializer_list<Task>{{DataFileQuest, 509},
                                                      {DataFileQuest, 626},
                                                      {DataFileQuest, 0, 999},
                                                      {DataFileQuest, 0, 1000},
                                                      {DataFileChapterMission, 501},
                                                      {DataFileChapterMission, 509},
                                                      {DataFileChapterMission, 516},
                                                      {DataFileChapterMission, 625},
                                                      {DataFileChapterMission, 626},
                                                      {DataFileTitanAwakeQuest, 3},
                                                      {DataFileTitanAwakeQuest, 9}}) {
    // The first run has to come before Shops is created, since that object puts the external pages
    // in place for the second run.
    const std::string plain = play(task);
    const Shops shops;
    EXPECT_EQ(play(task), plain) << task.kind << " " << task.parameter;
    // Two jumps that both lead nowhere would be equal too, so an empty result has to fail.
    EXPECT_NE(plain, "") << task.kind << " " << task.parameter;
  }
}

TEST(Ways, OpenTheOwnAllianceOrTheListOfAlliances) {
  Game game;
  // The order matters: requests are not forgotten between the rounds, so the round with an
  // alliance, which must send none, has to come first.
  for (const int own : {7, 0}) {
    protocol::SimpleAlliance alliance;
    alliance.set_allianceid(own);
    g_SimpleAllianceInfo = Held(alliance);
    GetAccountData().SetPlayerAllianceID(own);
    Util_JumpCmdStr("openalliancemempage");
    EXPECT_EQ(UI_HasPageLayer("UI/union_build"), own != 0);
    EXPECT_EQ(game.wasSent(ALLIANCE_LIST_REQ), own == 0);
    EXPECT_EQ(UI_HasPageLayer("UI/Waiting_connect"), own == 0) << "the spinner must be shown only for a request";
    UI_ClosePageLayerByName("UI/union_build");
  }
}
