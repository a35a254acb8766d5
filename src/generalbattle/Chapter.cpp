#include "generalbattle/Chapter.h"

#include "host/Log.h"

using zgame::Note;

void GeneralBattleChapterDungeon_RefreshActionPointChangePage() { Note(__func__); }
