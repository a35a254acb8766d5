#include "generalbattle/ChapterPage.h"

#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "Enum/Item.h"
#include "outside/NotAvailable.h"

void generalbattle_openDungeonPage(int, bool) { NotAvailable(__func__); }
void ChapterPage_TellOfNextChapter() {}
void GeneralBattleChapterDungeon_RefreshActionPointChangePage() {}
