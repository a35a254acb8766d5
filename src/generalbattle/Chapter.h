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

// The campaign: chapters of stages. In each stage, the player's heroes fight for up to three stars. A stage ID is the ID of
// the chapter times 100 plus the number of the stage. Elite stages have numbers from 51 on. Chapters from 50 on are treasure
// hunts, which belong to events: their stages are elite stages, and are open while the event lists them.

// ---- Facts from stage IDs and tables
inline constexpr int kFirstEventChapter = 50, kFirstEliteStage = 151;
constexpr int ChapterOf(int stage) { return stage / 100; }
int GetDungeonIndex(int dungeonId, int chapterId);  // the number of the stage as shown to the player
bool CheckDungeonIsEllite(int dungeonId);
bool IsEliteDungeon(int dungeonId);  // like CheckDungeonIsEllite, but reads only the ID
bool generalbattle_checkDungeonIsBoss(int dungeonId);
bool GeneralBattleChapterDungeon_CheckIsLastDungeonInChapter(int dungeonId);
int GetPreElliteDungeonId(int dungeonId);        // the previous elite stage; 0 for none
std::string StagePicture(int stage, int place);  // `place`: the position in the list of stages, starting at 1
std::string ChapterTitle(int stage);             // the title of the chapter or, in a treasure hunt, the item to win

// ---- The player's progress. Pages refresh with Chapters_Changed.on(page, refresh).
extern Changed Chapters_Changed;
Held<protocol::ChapterList> Chapters();  // empty until received
bool HasAllChapters();                   // false until the response with all chapters; a notification may contain only some
Held<protocol::OneChapter> GeneralBattleChapterDungeon_GetChapterInfoById(int chapterId);
// Returns the stars and challenges of a stage. Empty if the player has no record of it, for example while it is closed.
Held<protocol::OneDungeon> GeneralBattleChapterDungeon_GetDungeonInfoById(int dungeonId);
int GeneralBattleChapterDungeon_GetNextDungeonID(bool elite = false);  // the next stage to win; -1 without chapters
bool generalbattle_checkChapterOpened(int chapterId, bool elite);
bool generalbattle_checkDungeonOpened(int dungeonId);
bool generalbattle_checkDungeonPassed(int dungeonId);
bool generalbattle_CheckHasOpenedElliteDungeon();                   // returns whether the player can fight in elite stages
int generalbattle_getMaxNormalDungeonIdByChapterId(int chapterId);  // the last open stage; -1 for none
int generalbattle_getMaxElliteDungeonIdByChapterId(int chapterId);
int generalbattle_getChapterStarCount(int chapterId, bool elite);
ItemList EventDrops(int stage);  // what the player can currently win in this stage of a treasure hunt

// How often the player can still fight in a stage.
struct Challenges {
  bool limited = false;
  int left = 0, total = 0;
};
Challenges ChallengesOf(int stage);
bool MayAddChallenges(int stage);  // returns whether items can add challenges; only in open elite stages

// ---- Updates
// Applies the result of a victory: updates the stage and opens the next one, where the campaign will then open.
void GeneralBattleChapterDungeon_SyncDungeonInfoByFightResult(const protocol::PVEResult& result);
void SetChallenges(const protocol::OneDungeon& received);  // updates the number of challenges of this stage
// Requests the chapters. `then` runs after the response if it is still pending. Without `then`, opens the campaign.
void RequestForChapterDungeonInfo(Action then = {});
void ResetChapterDungeonFields();  // called at a logout

// ---- Opening the campaign. The "try" functions request the chapters first if they haven't been received.
void generalbattle_tryOpenChapterPage();  // at the next stage
void generalbattle_openBattleEntrancePage();
// Opens the campaign at a stage. A closed stage shows a dialog or, with `toLastIfNotOpen`, opens the next stage instead.
// With `detailOnly`, opens only the page of the stage.
void generalbattle_tryOpenToDungeon(int dungeonId, bool toLastIfNotOpen = false, bool detailOnly = false);
void GeneralBattleChapterDungeon_SetFocusToDungeonId(int dungeonId);
void generalbattle_openToSetFocusToDungeonId();  // at the stage that was set, on top of all other pages
void generalbattle_closeDungeonPage();
void CloseGeneralBattleEntrancePage();

// ---- The page of a stage: its stars, its drops and the buttons to fight
void generalbattle_OpenDungeonDetailPage(int dungeonId, bool opened = true);
void generalbattle_CloseDungeonDetailPage();
// Refreshes the action points on the pages of the campaign and of a stage.
void GeneralBattleChapterDungeon_RefreshActionPointChangePage();

// Shows the first four of these items in the row.
void ShowDrops(const Node& row, const ItemList& drops);
void ShowStars(const Node& row, int64_t stars);  // shows this number of stars
