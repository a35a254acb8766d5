#pragma once
#include "generalbattle/Chapter.h"
#include "host/UIManager.h"

namespace zgame {
class DataRow;
}

// The campaign's page: a chapter as a map of its stages, the chests for its stars, and tabs for the kinds of chapters.
// Guides point at its controls by their numbers.
inline constexpr char kChapterPage[] = "UI/GeneralFight_Dungeon_1";

// At a stage; -1 is the next one. A closed one is told, or gives way to the next of its kind.
void generalbattle_openDungeonPage(int dungeonId, bool toNextIfNotOpen = false);
void generalbattle_openDefaultDungeonPage();
void generalbattle_DungeonPageRefresh(int chapterId, int dungeonId);  // that chapter, with the stage in view
void generalbattle_ChaperSlider(const zgame::Page& page, bool toLeft, bool elite);
void generalbattle_RefreshDungeonPageTab(zgame::Page page = {});  // none: the open one
void ChapterPage_TellOfNextChapter();  // once: the player has just won the last stage that is open to him
bool HasOpenedEventChapters();

// What stands beside the map
void generalbattle_DungeonPageRefreshGeneralRedPoint(const zgame::Page& page, bool shown);  // a hero can grow
void generalbattle_DungeonPageTaskPanelRefresh();                                           // the recommended task

// The map
void generalbattle_setDungeonContentPanel(const zgame::Page& page, int chapterId, int focusDungeonId);
void generalbattle_getDungeonButtonStarCount(const Node& stage, int64_t stars);  // shows so many
Held<protocol::OneDungeon> generalbattle_getDungeonInfoFromChapterInfo(int dungeonId,
                                                                       const Held<protocol::OneChapter>& chapter);
void generalbattle_ClickDungeonPointButton(const Node& stage);
void generalbattle_setDungeonFocusParticleType(bool shown);  // guides draw a ring of their own
bool IsChapterFinished(int chapterId);                       // every normal stage is won

// The three chests for the stars of a chapter
void generalbattle_RefreshDungeonPageBottomPanel(int chapterId, const zgame::DataRow& chapter, const Node& panel,
                                                 bool elite);
bool generalbattle_CheckChapterBonusIdBeenGet(int chapterId, int bonusId, bool elite);
void generalbattle_ClickButtonGetChapterAward(int chapterId, int bonusId, bool elite);  // claims it
void generalbattle_PreviewChapterBonus(int bonusId);

// The chapters of events that have something to win now
void GeneralBattleChapterDungeon_OpenEventDungeonList();
