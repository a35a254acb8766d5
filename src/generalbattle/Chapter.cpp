#include "generalbattle/Chapter.h"

#include "Enum/MainCity.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "core/City.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Text.h"
#include "host/Log.h"
#include "outside/NotAvailable.h"

using zgame::Note;

int GetDungeonIndex(int dungeonId, int chapterId) {
  const int place = dungeonId - 100 * chapterId;
  return place < 50 ? place : place - 50;
}

// The chapters aren't kept yet.
bool generalbattle_CheckHasOpenedElliteDungeon() { return false; }
int GeneralBattleChapterDungeon_GetNextDungeonID(bool) { return -1; }

void generalbattle_tryOpenChapterPage() { NotAvailable(__func__); }
void generalbattle_tryOpenToDungeon(int dungeonId, bool, bool) {
  NotAvailable("generalbattle_tryOpenToDungeon " + std::to_string(dungeonId));
}
void generalbattle_closeDungeonPage() { UI_ClosePageLayerByName("UI/GeneralFight_Dungeon_1"); }
void CloseGeneralBattleEntrancePage() { UI_ClosePageLayerByName("UI/GeneralFight_PlayWayEntrance"); }

void generalbattle_openToSetFocusToDungeonId() { Note(__func__); }
void ResetChapterDungeonFields() { Note(__func__); }
void GeneralBattleChapterDungeon_RefreshActionPointChangePage() { Note(__func__); }

namespace {
constexpr int kElite = 2;

void GoToChapter(const JumpCommand& command) {
  if (!CheckMainCityBuildOK(MainCity_Type_Dungeon)) {
    return TipsManager_ShowTips(GetGameTextChar("LC_ALERT_EVENT_Jump_Arena"));
  }
  if (command.number(2) != kElite || !generalbattle_CheckHasOpenedElliteDungeon()) {
    return generalbattle_tryOpenChapterPage();
  }
  generalbattle_tryOpenToDungeon(GeneralBattleChapterDungeon_GetNextDungeonID(true), true);
}
}  // namespace

MODULE(Features, Chapter) { Jump_On("chapter", 2, GoToChapter); }
