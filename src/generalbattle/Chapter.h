#pragma once
#include <string>

#include "UISystem/Changed.h"
#include "UISystem/Widgets.h"
#include "core/ItemList.h"
#include "host/Held.h"

namespace protocol {
class ChapterList;
class OneChapter;
class OneDungeon;
class PVEResult;
}  // namespace protocol

// The campaign: chapters of stages, each of which the player's heroes fight for up to three stars. A stage's ID is its
// chapter's times 100 and its place there; a chapter's elite stages begin at 51. The chapters from 50 on belong to events:
// their stages are elite ones, open as long as the event has something to win there.

// ---- What the IDs and the tables tell of a stage
inline constexpr int kFirstEventChapter = 50, kFirstEliteStage = 151;
constexpr int ChapterOf(int stage) { return stage / 100; }
int GetDungeonIndex(int dungeonId, int chapterId);  // the stage's number as the player sees it
bool CheckDungeonIsEllite(int dungeonId);
bool IsEliteDungeon(int dungeonId);  // the same by its ID alone
bool generalbattle_checkDungeonIsBoss(int dungeonId);
bool GeneralBattleChapterDungeon_CheckIsLastDungeonInChapter(int dungeonId);
int GetPreElliteDungeonId(int dungeonId);        // the elite stage before it, 0 for none
std::string StagePicture(int stage, int place);  // the place in its list, from 1
std::string ChapterTitle(int stage);             // the name of its chapter, or what its event has to win

// ---- The player's progress. Pages say how they are painted: Chapters_Changed.on(page, paint).
extern Changed Chapters_Changed;
Held<protocol::ChapterList> Chapters();  // none before the server sent them
bool HasAllChapters();                   // what it sends by itself may be a part
Held<protocol::OneChapter> GeneralBattleChapterDungeon_GetChapterInfoById(int chapterId);
Held<protocol::OneDungeon> GeneralBattleChapterDungeon_GetDungeonInfoById(int dungeonId);  // none: it isn't open
int GeneralBattleChapterDungeon_GetNextDungeonID(bool elite = false);  // to fight next; -1 without chapters
bool generalbattle_checkChapterOpened(int chapterId, bool elite);
bool generalbattle_checkDungeonOpened(int dungeonId);
bool generalbattle_checkDungeonPassed(int dungeonId);
bool generalbattle_CheckHasOpenedElliteDungeon();                   // whether the player may fight elite stages at all
int generalbattle_getMaxNormalDungeonIdByChapterId(int chapterId);  // the last open one; -1 for none
int generalbattle_getMaxElliteDungeonIdByChapterId(int chapterId);
int generalbattle_getChapterStarCount(int chapterId, bool elite);
ItemList EventDrops(int stage);  // what an event has to win there now

// How often a stage may still be fought.
struct Challenges {
  bool limited = false;
  int left = 0, total = 0;
};
Challenges ChallengesOf(int stage);
bool MayAddChallenges(int stage);  // with items; to the next elite stage once it has opened

// ---- What changes it
// A victory: the stage as it is now, and those that it opens. The focus moves to the next one.
void GeneralBattleChapterDungeon_SyncDungeonInfoByFightResult(const protocol::PVEResult& result);
void SetChallenges(const protocol::OneDungeon& received);  // the counts of the stage that it names
// Asks for the chapters. Once they are there, `then` runs if the player still waits; without it his campaign opens.
void RequestForChapterDungeonInfo(Action then = {});
void ResetChapterDungeonFields();  // a logout forgets them

// ---- The ways into the campaign. Before the chapters are known they are asked for first.
void generalbattle_tryOpenChapterPage();  // where the player goes on
void generalbattle_openBattleEntrancePage();
// At a stage. A closed one is told, or gives way to the next one. With detailOnly its own page alone opens.
void generalbattle_tryOpenToDungeon(int dungeonId, bool toLastIfNotOpen = false, bool detailOnly = false);
void GeneralBattleChapterDungeon_SetFocusToDungeonId(int dungeonId);
void generalbattle_openToSetFocusToDungeonId();  // at that stage, over all other pages
void generalbattle_closeDungeonPage();
void CloseGeneralBattleEntrancePage();

// ---- The page of a stage: its stars, what it drops, the ways to fight it
void generalbattle_OpenDungeonDetailPage(int dungeonId, bool opened = true);
void generalbattle_CloseDungeonDetailPage();
void GeneralBattleChapterDungeon_RefreshActionPointChangePage();  // on all pages of the campaign

// The first of what was or can be won, in the four places that such pages have for it.
void ShowDrops(const Node& row, const ItemList& drops);
void ShowStars(const Node& row, int64_t stars);  // those of the three that were won
