#pragma once
#include "generalbattle/Chapter.h"
#include "host/UIManager.h"

namespace zgame {
class DataRow;
}

// The page of the campaign: a chapter as a map of its stages, the chests for its stars, and tabs for the types of chapters.
// Guides know its controls by their numbers.
inline constexpr char kChapterPage[] = "UI/GeneralFight_Dungeon_1";

// Opens the page at a stage; -1 stands for the next one. A closed stage shows a dialog or, with `toNextIfNotOpen`, opens the
// next stage of its type instead.
void generalbattle_openDungeonPage(int dungeonId, bool toNextIfNotOpen = false);
void generalbattle_openDefaultDungeonPage();
void generalbattle_DungeonPageRefresh(int chapterId, int dungeonId);  // shows this chapter, with the stage in view
void generalbattle_ChaperSlider(const zgame::Page& page, bool toLeft, bool elite);
void generalbattle_RefreshDungeonPageTab(zgame::Page page = {});  // an empty page stands for the open one
// Makes the page show what the next chapter needs. Called after a victory in the last open stage.
void ChapterPage_TellOfNextChapter();
bool HasOpenedEventChapters();

// Controls next to the map of a chapter.
void generalbattle_DungeonPageRefreshGeneralRedPoint(const zgame::Page& page, bool shown);  // true: a hero can be improved
void generalbattle_DungeonPageTaskPanelRefresh();  // shows a finished task, or else the recommended one

// The map of a chapter.
void generalbattle_setDungeonContentPanel(const zgame::Page& page, int chapterId, int focusDungeonId);
void generalbattle_getDungeonButtonStarCount(const Node& stage, int64_t stars);  // shows this number of stars
Held<protocol::OneDungeon> generalbattle_getDungeonInfoFromChapterInfo(int dungeonId,
                                                                       const Held<protocol::OneChapter>& chapter);
void generalbattle_ClickDungeonPointButton(const Node& stage);
void generalbattle_setDungeonFocusParticleType(bool shown);  // false: hides the highlight of the stage during guides
bool IsChapterFinished(int chapterId);                       // returns whether the player has won all its normal stages

// The three chests for the stars of a chapter.
void generalbattle_RefreshDungeonPageBottomPanel(int chapterId, const zgame::DataRow& chapter, const Node& panel,
                                                 bool elite);
bool generalbattle_CheckChapterBonusIdBeenGet(int chapterId, int bonusId, bool elite);
void generalbattle_ClickButtonGetChapterAward(int chapterId, int bonusId, bool elite);  // claims the reward
void generalbattle_PreviewChapterBonus(int bonusId);

// Opens the list of open treasure hunts.
void GeneralBattleChapterDungeon_OpenEventDungeonList();
