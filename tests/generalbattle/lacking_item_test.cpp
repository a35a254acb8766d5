/*
 * Tests the page that tells where a lacking item comes from and leads there, either to a stage or
 * to a building in the city. The fixture supplies its own small tables and starts in a battle, so
 * each jump has to leave from there.
 */
#include "Enum/GameState.h"
#include "generalbattle/LackingItem.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Loading.h"
#include "UISystem/UIManager.h"
#include "gamestate/Load.h"
#include "host/DataManager.h"
#include "host/Screen.h"
#include "support/Game.h"
#include "support/Tables.h"

namespace {
constexpr char kPage[] = "UI/JumpToLackItem";

struct Items : Game {
  Items() : Game(enGameState_GeneralBattle) {
    tables.items("ID,STR_LC_D,StageID\n1,,10155#102;103\n2,For a tower,;103\n");
    tables.texts("LC_MAP_Chapter_StageBegin,[p1]-[p2]\n");
  }
  Tables tables;
};
}  // namespace

TEST(ItemSource, OpensTheFirstStageThatDropsTheItem) {
  Items game;
  // Item 2 has a stage only after the semicolon, which doesn't count, and item 99 has no row.
  for (int without : {2, 99}) CommUIFunc_OpenItemSourceJumpPage(without);
  EXPECT_FALSE(UI_HasPageLayer(kPage));
  CommUIFunc_OpenItemSourceJumpPage(1);
  // 10155 is chapter 101 and elite place 55 - 50 = 5.
  EXPECT_EQ(UI_GetText(UI_GetPageLayerByName(kPage), "Text").getString(), "101-5");
  EXPECT_TRUE(game.tap(kPage, "Confirm"));
  // No chapters have been delivered in this game, so the way to the stage begins with a request
  // for them.
  EXPECT_TRUE(game.wasSent(RPG_GET_CHAPTER_REQ));
  EXPECT_FALSE(UI_HasPageLayer(kPage));
}

// The back key does the same as the only button.
TEST(ItemSource, MaterialOpensItsBuildingInTheCity) {
  for (const bool byKey : {false, true}) {
    Items game;
    CommUIFunc_GetItemJumpToMainCity(2, 7);
    const Page page = UI_GetPageLayerByName(kPage);
    EXPECT_EQ(UI_GetText(page, "Text").getString(), "For a tower");
    EXPECT_FALSE(zgame::Screen_Tap(UI_GetButton(page, "Back")));
    if (byKey) zgame::Screen_ReleaseKey(zgame::Key_Back);
    else EXPECT_TRUE(zgame::Screen_Tap(UI_GetButton(page, "Confirm")));
    EXPECT_EQ(g_enterMainCityFocusBuildingType, 7) << byKey;
    EXPECT_EQ(g_currentLoadingType, LOADING_MAIN_CITY) << byKey;
  }
}
