#pragma once

// The campaign. A stage's ID is its chapter's times 100 and its place there; the elite stages begin at 50.
int GetDungeonIndex(int dungeonId, int chapterId);  // the stage's number as the player sees it

// Its chapter page.
void generalbattle_tryOpenChapterPage();
void generalbattle_tryOpenToDungeon(int dungeonId, bool toLastIfNotOpen = false, bool detailOnly = false);
void generalbattle_openToSetFocusToDungeonId();  // at the stage that the last battle opened
void generalbattle_closeDungeonPage();
void CloseGeneralBattleEntrancePage();
bool generalbattle_CheckHasOpenedElliteDungeon();
int GeneralBattleChapterDungeon_GetNextDungeonID(bool elite = false);  // -1 before the server sent the chapters
void ResetChapterDungeonFields();  // the page opens as if for the first time
void GeneralBattleChapterDungeon_RefreshActionPointChangePage();
