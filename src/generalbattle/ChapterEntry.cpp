/*
 * Decides whether the campaign can open at once or has to request the chapters first, and at which
 * stage it opens. Requests carry the opening as an action that runs after the response. The stage
 * to return to after a battle is remembered here until the campaign is opened without a certain
 * stage or another one is set.
 */
#include "Enum/MainCity.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "UISystem/UIManager.h"
#include "core/City.h"
#include "core/Host.h"
#include "core/Jump.h"
#include "core/Module.h"
#include "core/Text.h"
#include "generalbattle/ChapterPage.h"

// Opens the campaign from anywhere in the game.
namespace {
struct State {
  int m_focus = 0;  // the stage where the campaign opens after a battle; 0 for the next one
} state;

void OpenOnTop(int stage) {
  // 0 means that no stage was set, and becomes the -1 that stands for the next normal stage.
  generalbattle_openDungeonPage(stage > 0 ? stage : -1, true);
  GetUIManager().SetOnTop(kChapterPage);
}

// The second parameter chooses the kind: 2 opens the next elite stage if elite stages are open,
// anything else the next normal one.
void GoToChapter(const JumpCommand& command) {
  constexpr int kElite = 2;
  if (!CheckMainCityBuildOK(MainCity_Type_Dungeon)) {
    return Tip("LC_ALERT_EVENT_Jump_Arena");
  }
  if (command.number(2) != kElite || !generalbattle_CheckHasOpenedElliteDungeon()) {
    return generalbattle_tryOpenChapterPage();
  }
  generalbattle_tryOpenToDungeon(GeneralBattleChapterDungeon_GetNextDungeonID(true), true);
}
}  // namespace

void GeneralBattleChapterDungeon_SetFocusToDungeonId(int dungeonId) { state.m_focus = dungeonId; }
void generalbattle_openToSetFocusToDungeonId() { OpenOnTop(state.m_focus); }

void generalbattle_openDefaultDungeonPage() { generalbattle_openDungeonPage(-1, true); }
void generalbattle_openBattleEntrancePage() { generalbattle_tryOpenChapterPage(); }
void generalbattle_tryOpenChapterPage() {
  state.m_focus = 0;
  if (!HasAllChapters()) return RequestForChapterDungeonInfo(generalbattle_openDefaultDungeonPage);
  generalbattle_openDefaultDungeonPage();
}

void generalbattle_tryOpenToDungeon(int dungeonId, bool toLastIfNotOpen, bool detailOnly) {
  if (!HasAllChapters()) {
    // Repeats the same call after the response, when HasAllChapters is true and the checks below
    // can be made.
    return RequestForChapterDungeonInfo([=] { generalbattle_tryOpenToDungeon(dungeonId, toLastIfNotOpen, detailOnly); });
  }
  if (CheckDungeonIsEllite(dungeonId) && !generalbattle_CheckHasOpenedElliteDungeon()) {
    return MessageBox_CreateOne(GetGameTextChar("LC_MAP_EliteStage_NotOpen_Title"), "", GetGameTextChar("LC_COMMON_Ok"));
  }
  if (!detailOnly) return generalbattle_openDungeonPage(dungeonId, toLastIfNotOpen);
  if (generalbattle_checkDungeonOpened(dungeonId)) return generalbattle_OpenDungeonDetailPage(dungeonId);
  // The button leads to this stage or, as it is closed, to the next open one of its kind.
  MessageBox_Ask(
      GetGameTextChar("LC_MAP_Stage_Notopen"), "", "LC_COMMON_Position", [=] { OpenOnTop(dungeonId); }, true);
}

void generalbattle_closeDungeonPage() { UI_ClosePageLayerByName(kChapterPage); }
void CloseGeneralBattleEntrancePage() { UI_ClosePageLayerByName("UI/GeneralFight_PlayWayEntrance"); }

MODULE(Features, ChapterEntry) {
  state = {};
  Jump_On("chapter", 2, GoToChapter);
}
