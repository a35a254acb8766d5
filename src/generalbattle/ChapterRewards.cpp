/*
 * Draws the star chests of a chapter and previews what a chest contains. The refresh takes the
 * chests from the chapter's data row and asks two questions about each: whether the player's stars
 * reach the number it needs, and whether its reward has been taken. The answers decide its
 * picture, its glow and whether a touch claims the reward or only opens the preview. Normal and
 * elite stages share this code; `elite` selects the column of the row, the stars and the list of
 * taken rewards.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "UISystem/Effect.h"
#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "generalbattle/ChapterPage.h"
#include "protobuf/chapter2.pb.h"

using zgame::DataRow;

// A chapter has up to three chests for the stars of its normal stages, and up to three for those of its elite stages.

void generalbattle_RefreshDungeonPageBottomPanel(int chapterId, const DataRow& chapter, const Node& panel, bool elite) {
  constexpr int kChests = 3;
  constexpr Color kReached{0x5c, 0xe8, 0xff}, kWhite{255, 255, 255};
  // In these entries, `id` is the number of stars and `count` the ID of the reward.
  const std::vector<ItemCount> chests = GetItemList(chapter.GetChar(elite ? "EliteAward" : "Award"));
  const int stars = generalbattle_getChapterStarCount(chapterId, elite);
  for (int number = 1; number <= kChests; ++number) {
    const Node place = UI_GetNode(panel, "Chest" + std::to_string(number));
    // A chapter may list fewer than three chests. The spare places are hidden and skipped, because
    // `chests[number - 1]` would read past the end of the list.
    place.setVisible(number <= static_cast<int>(chests.size()));
    if (!place.isVisible()) continue;
    const int needed = chests[number - 1].id, bonus = static_cast<int>(chests[number - 1].count);
    const bool reached = stars >= needed, taken = generalbattle_CheckChapterBonusIdBeenGet(chapterId, bonus, elite);
    const Text count = UI_GetText(place, "Stars");
    // The count stops at the goal: 20 stars for a chest that needs 15 show as 15/15.
    count.setString(std::to_string(std::min(stars, needed)) + "/" + std::to_string(needed));
    count.setTextColor(reached ? kReached : kWhite);
    const ImageView picture = UI_GetImageView(place, "Picture");
    // Chest 1 uses icon_box3.png, or icon_box3_open.png once its reward is taken. `reached` is
    // tested too because `taken` is also true while the chapter's data is absent.
    picture.loadTexture("icon_box" + std::to_string(number + 2) + (reached && taken ? "_open.png" : ".png"));
    UI_SetGray(picture, !reached);
    UI_ShowChestGlow(UI_GetNode(place, "Red"), reached && !taken);
    // The lambda copies its values, so a touch acts on the state at the last refresh.
    OnTouch(place, "Open", [=] {
      reached && !taken ? generalbattle_ClickButtonGetChapterAward(chapterId, bonus, elite)
                        : generalbattle_PreviewChapterBonus(bonus);
    });
  }
}

bool generalbattle_CheckChapterBonusIdBeenGet(int chapterId, int bonusId, bool elite) {
  const Held<protocol::OneChapter> chapter = GeneralBattleChapterDungeon_GetChapterInfoById(chapterId);
  // Without data for the chapter the reward counts as taken, so no claim is offered.
  return !chapter || TableFind(elite ? chapter->eliteawardlist() : chapter->awardlist(), bonusId);
}

void generalbattle_PreviewChapterBonus(int bonusId) {
  ItemList items;
  for (const auto& [kind, item, count] : GetNumbers(GetGameData(DataFileAward, bonusId).GetChar("Award")))
    items.push_back({static_cast<int>(item), count});
  const Page page = UI_OpenAnew("UI/Other_chest", "LC_COMMON_Bonus");
  const ListView list = UI_GetListView(page, "Items");
  const Node row = UI_GetNode(page, "Row");
  UI_ShowItems(list, row, items, {.icon = "Icon"});
  // Centres the items by starting the list half their total width left of the middle: three rows
  // 100 wide start 150 to the left.
  list.setPositionX(UI_GetNode(page, "Middle").getPositionX() -
                    row.getContentSize().width * static_cast<double>(items.size()) / 2);
}
