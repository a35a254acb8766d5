/*
 * Plays the campaign through the interface against a practice server, from the chapter map into a
 * battle and back. The helpers open the map, fight one stage or cut the connection around an
 * action, and the tests then compare the page with the stored progress. The starting world has to
 * be chosen before OpenCampaign, which enters the city. A failed ASSERT in a helper leaves only
 * that helper, so the test itself goes on. The last test needs no battle and compares the item
 * table with the stage table.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/GameData.h"
#include "generalbattle/ChapterPage.h"
#include "support/City.h"
#include "support/Online.h"

namespace {
// Looks the node up anew on each call and only in Map6, so the chapter page has to be open.
// Stage(1) is the stage with the ID 101.
Node Stage(int place) {
  return UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kChapterPage), "Map6"), "Stage" + std::to_string(place));
}

void OpenCampaign(Online& game) {
  ASSERT_TRUE(game.enterCity());
  generalbattle_tryOpenChapterPage();
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kChapterPage); }));
  game.run(1);
}
// Calls `asks`. The connection breaks during the next message with the command `lost`, and the player reconnects.
void LoseResponse(Online& game, int lost, const std::function<void()>& asks) {
  // Armed before the request goes out, so that the answer to this very request is the one that
  // gets cut.
  game.server.cutInside = lost;
  asks();
  // The limit is as long as the one in Fight, because `asks` may start a whole battle whose result
  // is the message to lose.
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/ui_messageBoxHyperlink"); }, 120));
  game.run(0.5);
  ASSERT_TRUE(game.tap("UI/ui_messageBoxHyperlink", "Right"));
  game.run(5);
}
// Starts a battle in the stage whose page is open, and waits for its result page.
void Fight(Online& game) {
  game.run(1);
  ASSERT_TRUE(game.tap("UI/GeneralFight_DungeonDetail", "Attack"));
  // Waiting for the battle first separates a battle that never starts from one that never ends.
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_GeneralBattle; }));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/GeneralFight_Result"); }, 120));
  game.run(1);
}
}  // namespace

// From the map of the chapter to the battlefield and back, with the practice server.
TEST(Campaign, VictoryReturnsToTheMapAtTheNextStage) {
  Online game;
  OpenCampaign(game);
  ASSERT_TRUE(zgame::Screen_Tap(Stage(1)));
  Fight(game);
  EXPECT_TRUE(generalbattle_checkDungeonPassed(101));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer("UI/Hero_Employ_ShowHero"); }, 5)) << "the stage gives a new hero";
  UI_ClosePageLayerByName("UI/Hero_Employ_ShowHero");
  game.run(3);
  ASSERT_TRUE(game.tap("UI/GeneralFight_Result", 1236));
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_MainCity; }));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kChapterPage); }));
  // Looked up after the return, when the chapter page is there again. The child with the tag 9 is
  // the highlight.
  const Node next = Stage(2);
  EXPECT_TRUE(next.getChildByTag(9)) << "the next stage is highlighted";
  EXPECT_FALSE(UI_GetNode(next, "Lock").isVisible());
}

TEST(Campaign, DefeatCostsNoActionPoints) {
  Online game;
  OpenCampaign(game);
  const int64_t points = AccountData_GetResNumByType(RES_ACTION);
  // Opened by its ID, since Stage() reaches only the stages of Map6.
  generalbattle_OpenDungeonDetailPage(5051);  // a stage with four enemies, too strong for the player's heroes
  Fight(game);
  ASSERT_TRUE(game.tap("UI/GeneralFight_Result", "LeaveLost"));
  ASSERT_TRUE(game.until([] { return Online::state() == enGameState_MainCity; }));
  ASSERT_TRUE(game.until([] { return UI_HasPageLayer(kChapterPage); }));
  EXPECT_FALSE(generalbattle_checkDungeonPassed(5051));
  EXPECT_EQ(AccountData_GetResNumByType(RES_ACTION), points);
}

TEST(Campaign, ChallengesAreRenewedEachDay) {
  constexpr int kElite = 151;
  // In milliseconds: 24 * 60 * 60 * 1000.
  constexpr int64_t kDay = 86'400'000;
  Online game;
  game.server.world.beginning = practice::Beginning::Grown;
  OpenCampaign(game);
  generalbattle_OpenDungeonDetailPage(kElite);
  Fight(game);
  // One of the three daily challenges is used up by the fight.
  EXPECT_EQ(ChallengesOf(kElite).left, 2);
  zgame::Clock_Set(zgame::DeviceTime() + kDay);
  // The new count is expected from a fresh answer with the chapters, so the test asks for one
  // after moving the clock and then polls, as the callback does nothing.
  RequestForChapterDungeonInfo([] {});
  EXPECT_TRUE(game.until([] { return ChallengesOf(kElite).left == 3; }, 5));
}

TEST(Campaign, LostResponseLosesNeitherChestNorVictory) {
  constexpr int kElite = 151;
  Online game;
  game.server.world.beginning = practice::Beginning::Grown;
  OpenCampaign(game);
  generalbattle_openDungeonPage(106);
  game.run(1);
  const Node chest = UI_GetNode(UI_GetNode(UI_GetPageLayerByName(kChapterPage), "Chests"), "Chest1");
  LoseResponse(game, GET_CHAPTER_AWARD_ACK, [&] { EXPECT_TRUE(zgame::Screen_Tap(UI_GetNode(chest, "Open"))); });
  EXPECT_FALSE(UI_GetNode(chest, "Red").isVisible());

  generalbattle_OpenDungeonDetailPage(kElite);
  game.run(1);
  // Fight can't be used here: it would wait for the result page before LoseResponse has answered
  // the message box.
  LoseResponse(game, RPG_SYNC_RESULT, [&] { EXPECT_TRUE(game.tap("UI/GeneralFight_DungeonDetail", "Attack")); });
  EXPECT_TRUE(UI_HasPageLayer("UI/GeneralFight_Result"));
  EXPECT_TRUE(generalbattle_checkDungeonPassed(kElite));
}

// Each stage that the item table lists for an item must drop it, except for treasure hunts. Some materials must have stages.
TEST(Campaign, ItemsAreDroppedInTheirListedStages) {
  City game;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileItem); ++i) {
    const zgame::DataRow item = GetDataManager().GetGameDataByIndex(DataFileItem, i);
    const std::string& sources = item.GetChar("StageID");
    // Only the part before the first semicolon is checked: "10155#102;103" gives 10155 and 102.
    // Without a semicolon, find returns npos and substr keeps the whole text.
    for (const std::string& stage : Split(sources.substr(0, sources.find(';')), '#')) {
      if (stage.empty()) continue;
      const ItemList drops = GetItemList(GetGameData(DataFileDungeon, ToInt(stage)).GetChar("CommonDrop"));
      EXPECT_TRUE(std::ranges::any_of(drops, [&](const ItemCount& drop) { return drop.id == item.GetInt("ID"); }))
          << item.GetInt("ID") << " in stage " << stage;
    }
  }
  // The loop above passes over items with an empty list, so a material that lost its stages would
  // go unnoticed without this check.
  for (const int material : {4002, 4003, 4005, 4006})
    EXPECT_FALSE(GetGameData(DataFileItem, material).GetChar("StageID").empty()) << material;
}
