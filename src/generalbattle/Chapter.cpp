#include "generalbattle/Chapter.h"

#include "host/Log.h"

using zgame::Note;

void generalbattle_openToSetFocusToDungeonId() { Note(__func__); }
void ResetChapterDungeonFields() { Note(__func__); }
void GeneralBattleChapterDungeon_RefreshActionPointChangePage() { Note(__func__); }
