#pragma once

// The campaign's chapter page.
void generalbattle_tryOpenChapterPage();
void generalbattle_tryOpenToDungeon(int dungeonId, bool toLastIfNotOpen = false, bool detailOnly = false);
void generalbattle_openToSetFocusToDungeonId();  // at the stage that the last battle opened
void generalbattle_closeDungeonPage();
void CloseGeneralBattleEntrancePage();
bool generalbattle_CheckHasOpenedElliteDungeon();
int GeneralBattleChapterDungeon_GetNextDungeonID(bool elite = false);  // -1 before the server sent the chapters
void ResetChapterDungeonFields();  // the page opens as if for the first time
void GeneralBattleChapterDungeon_RefreshActionPointChangePage();
