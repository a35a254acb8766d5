/*
 * Shows one chapter of the campaign with its tabs, arrows, stages and chests. Opening goes through
 * generalbattle_openDungeonPage, which picks the stage and creates the page if needed; tabs,
 * arrows and data changes all end in generalbattle_DungeonPageRefresh, which stores the chapter
 * and stage in view and redraws from them. The kind of that stage decides which tab is marked and
 * which chapters the arrows reach. Changing the chapter with an arrow runs a curtain animation
 * that refreshes the page midway.
 */
#include "generalbattle/ChapterPage.h"

#include "Cinematic/Focus.h"
#include "Cinematic/Guide.h"
#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Page.h"
#include "UISystem/Changed.h"
#include "UISystem/Effect.h"
#include "UISystem/MessageBox.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "actor/Bubbles.h"
#include "core/AccountData.h"
#include "core/Edition.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "hero/HeroHall.h"
#include "hero/RedPoints.h"
#include "host/Actions.h"
#include "outside/BuildingFunc.h"
#include "outside/Harvest.h"
#include "outside/Material.h"
#include "outside/Task.h"

using namespace zgame;

namespace {
struct State {
  int m_stage = 0, m_chapter = 0;  // the stage in view, which also determines the tab, and its chapter
  // Set after a battle and used up by ShowArrows, so the tip is shown by one refresh only.
  bool m_nextChapterTip = false;
} state;

// The numbers start at 1 because they are part of the node names, Tab1 to Tab4.
enum Tab { kNormal = 1, kElite, kEvents, kTrials };

Page OpenPage() { return UI_GetPageLayerByName(kChapterPage); }
bool IsEventStage(int stage) { return GetGameData(DataFileDungeon, stage).GetInt("IsEventDungeon") > 0; }
// Events are checked first, because treasure hunt stages are elite stages too and would otherwise
// mark the elite tab.
Tab TabOf(int stage) { return IsEventStage(stage) ? kEvents : CheckDungeonIsEllite(stage) ? kElite : kNormal; }

// ---- Tabs

void OpenElite() {
  // These numbers only fill in the tip. The condition itself is checked by
  // generalbattle_CheckHasOpenedElliteDungeon.
  constexpr int kChapter = 2, kStage = 6;  // the stage that opens elite stages
  // If the next elite stage is still closed, opens the previous one.
  const int next = GeneralBattleChapterDungeon_GetNextDungeonID(true);
  // For example, if 251 is next but chapter 2 has no record of it yet, this opens 152.
  const int stage = generalbattle_checkDungeonOpened(next) ? next : GetPreElliteDungeonId(next);
  if (generalbattle_CheckHasOpenedElliteDungeon() && generalbattle_checkDungeonOpened(stage))
    return generalbattle_openDungeonPage(stage);
  Tip("LC_MAP_EliteStage_NotOpen_Title_1", {kChapter, kStage});
}
void EventClickSwitchDungeonType(int tab) {
  switch (tab) {
    case kNormal: return generalbattle_openDungeonPage(-1);
    case kElite: return OpenElite();
    case kEvents: return GeneralBattleChapterDungeon_OpenEventDungeonList();
    case kTrials: return Tip("LC_MAP_Chapter_kind_4");
  }
}

// A closed tab is gray.
void ShowTabState(const Node& tab, bool open) {
  constexpr Color kOpen{0xff, 0xf1, 0x6a}, kClosed{0x3d, 0x2f, 0x24};
  for (const char* picture : {"Picture", "Symbol", "Frame", "Back"}) UI_SetGray(UI_GetNode(tab, picture), !open);
  Show(tab, "Light", open);
  UI_GetText(tab, "Title").setTextColor(open ? kOpen : kClosed);
}
void ShowTabs(const Page& page) {
  const std::pair<const char*, bool> kTabs[] = {{"LC_MAP_Chapter_Title", true},
                                                {"LC_MAP_Chapter_Title_Elite", generalbattle_CheckHasOpenedElliteDungeon()},
                                                {"LC_MAP_Chapter_50", HasOpenedEventChapters()},
                                                {"LC_MAP_PlayMode4_Title", false}};
  for (int tab = kNormal; tab <= kTrials; ++tab) {
    const auto& [title, open] = kTabs[tab - 1];
    const Node node = UI_GetNode(page, "Tab" + std::to_string(tab));
    Say(node, "Title", title);
    // Closed tabs react to a touch as well, since the handler explains why they don't open.
    OnTouch(node, "Choose", [=] { EventClickSwitchDungeonType(tab); });
    ShowTabState(node, open);
  }
  generalbattle_RefreshDungeonPageTab(page);
}

// ---- Changing the chapter

// Returns a text with the senate level that the next chapter needs. Says that it is closed if there is no such chapter yet.
std::string NextChapterNeeds(const char* key) {
  // A senate level of 99 in the table marks a chapter that can't be reached yet. A missing row is
  // treated the same way.
  constexpr int kNever = 99;
  const DataRow next = GetGameData(DataFileChapter, state.m_chapter + 1);
  const int level = next ? next.GetInt("SenateLev") : kNever;
  if (level == kNever) return GetGameTextChar("LC_COMMON_function_closed");
  return GameTextStringReplaceTab(GetGameTextChar(key), {level});
}

// The next chapter depends on the level of the senate, so this leads the player from the campaign
// to that building and its upgrade button.
void CloseDungeonPageFocusToSenate() {
  generalbattle_closeDungeonPage();
  CloseGeneralBattleEntrancePage();
  BuildingFunc_Menu_SetNeedFocusMenuType(kUpgradeButton);
  Cinematic_FocusCityBuilding(MainCity_Type_Senate);
}

// Passing on whether the current stage is elite keeps the arrows within one kind: from elite
// stages, they lead to elite stages only.
void Click_Left() { generalbattle_ChaperSlider(OpenPage(), true, CheckDungeonIsEllite(state.m_stage)); }
void Click_Right() {
  const bool elite = CheckDungeonIsEllite(state.m_stage);
  if (generalbattle_checkChapterOpened(state.m_chapter + 1, elite))
    return generalbattle_ChaperSlider(OpenPage(), false, elite);
  // The arrow can be visible while the next chapter is closed. The touch then tells which senate
  // level is missing, and confirming leads there.
  MessageBox_Ask(NextChapterNeeds("LC_MAP_Chapter_Error1"), "LC_POPBOX_Titile_Notice", "LC_COMMON_Ok",
                 CloseDungeonPageFocusToSenate);
}

void ShowArrows(const Page& page) {
  const bool elite = CheckDungeonIsEllite(state.m_stage), event = IsEventStage(state.m_stage);
  const bool next = generalbattle_checkChapterOpened(state.m_chapter + 1, elite);
  UI_SetGray(UI_GetNode(page, "NextPicture"), !next);
  // Once a normal chapter is finished, its arrow appears even if the next one is closed, but gray.
  // Elite chapters show it only if the next one has an open elite stage, and treasure hunts have
  // no arrows at all.
  Show(page, "Next", !event && (next || (!elite && IsChapterFinished(state.m_chapter))));
  Show(page, "Previous", !event && state.m_chapter > 1);
  OnTouch(page, "Next", Click_Right);
  OnTouch(page, "Previous", Click_Left);

  bool showTip = false;
  if (!elite && !next) {
    // The request is used up even if the tip isn't shown. It stays in place while an elite stage
    // is in view or the next chapter is open, because this block is skipped then.
    const bool requested = std::exchange(state.m_nextChapterTip, false);
    const int nextStage = GeneralBattleChapterDungeon_GetNextDungeonID();
    showTip = requested && GeneralBattleChapterDungeon_CheckIsLastDungeonInChapter(nextStage);
  }
  Show(page, "Tip", showTip);
  if (showTip) Write(page, "TipText", NextChapterNeeds("LC_MAP_Chapter_Error"));
}

void OpenHeroes() {
  if (UI_HasPageLayer("UI/Hero_Detail")) return generalbattle_closeDungeonPage();  // the campaign was opened from there
  Hero_Hall_Open();
}

// Runs once for each page that is created, so that reopening the campaign at another stage doesn't
// register the listeners again.
void SetUpPage(const Page& page) {
  page.addSubFlag(EUIWidgetFlag_HideUnderPage);
  OnTouch(page, "Close", generalbattle_closeDungeonPage);
  OnTouch(page, "BuyPoints", [] { Material_SingleMain_ResItem(RES_ACTION); });
  Say(page, "HeroesText", "LC_OTHER_File_Button3");
  OnTouch(page, "Heroes", OpenHeroes);
  PlayTimeline(page, true);
  // The chapter and stage are read when the change happens, so the page keeps the view the player
  // has moved to.
  Chapters_Changed.on(page, [] { generalbattle_DungeonPageRefresh(state.m_chapter, state.m_stage); });
  Tasks_Changed.on(page, generalbattle_DungeonPageTaskPanelRefresh);
}

// Stops a running change of the chapter, because the page now opens at another stage.
void EndSlide(const Page& page) {
  const Node curtain = UI_GetNode(page, "Curtain");
  // The running sequence contains the change of the chapter. If it went on, it would replace the
  // stage that is about to open.
  curtain.stopAllActions();
  curtain.setPosition(curtain.getLayoutPosition());
}
}  // namespace

bool HasOpenedEventChapters() { return generalbattle_checkDungeonPassed(GetConstInt("Event_chapter_open")); }

// An ID of -1 means the next normal stage. A closed stage leads to the next stage of the same kind
// with `toNextIfNotOpen`, and to a message without it.
void generalbattle_openDungeonPage(int dungeonId, bool toNextIfNotOpen) {
  if (!Chapters()) return;
  const bool elite = CheckDungeonIsEllite(dungeonId);
  // A treasure hunt stage gets no message when the event doesn't list it: without
  // `toNextIfNotOpen`, the page opens at it anyway.
  const bool open = IsEventStage(dungeonId) || generalbattle_checkDungeonOpened(dungeonId);
  const bool toNext = dungeonId == -1 || (toNextIfNotOpen && !generalbattle_checkDungeonOpened(dungeonId));
  if (!toNext && !open)
    return MessageBox_CreateOne(GetGameTextChar("LC_MAP_Stage_Notopen"), "", GetGameTextChar("LC_COMMON_Ok"));
  const int stage = toNext ? GeneralBattleChapterDungeon_GetNextDungeonID(elite) : dungeonId;
  // This comes before the page is created, so an ID without a table row doesn't leave an empty
  // page behind.
  if (!GetGameData(DataFileDungeon, stage)) return;

  if (!OpenPage()) SetUpPage(UI_CreatePageLayerByFileName(kChapterPage));
  const Page page = OpenPage();
  // An open page is reused and may be in the middle of a change, which has to end before the
  // refresh.
  EndSlide(page);
  GeneralBattleChapterDungeon_RefreshActionPointChangePage();
  generalbattle_DungeonPageRefreshGeneralRedPoint(page, Hero_Hall_IsAllHerosShowRedPoint());
  generalbattle_DungeonPageRefresh(ChapterOf(stage), stage);
  generalbattle_DungeonPageTaskPanelRefresh();
  if (!elite) Gamelogic_UpdateAndRunFinishDungeonGuide(ChapterOf(stage));
}

void generalbattle_DungeonPageRefresh(int chapterId, int dungeonId) {
  const Page page = OpenPage();
  const DataRow chapter = GetGameData(DataFileChapter, chapterId);
  // Nothing is stored if the page is closed or a row is missing, so the last valid view stays.
  if (!page || !chapter || !GetGameData(DataFileDungeon, dungeonId)) return;
  // Both values must be stored before the parts are drawn, because the tabs and arrows read them
  // from the state instead of taking parameters.
  state.m_chapter = chapterId;
  state.m_stage = dungeonId;
  Write(page, "Title", ChapterTitle(dungeonId));
  ShowTabs(page);
  ShowArrows(page);
  generalbattle_setDungeonContentPanel(page, chapterId, dungeonId);
  generalbattle_RefreshDungeonPageBottomPanel(chapterId, chapter, UI_GetNode(page, "Chests"),
                                              CheckDungeonIsEllite(dungeonId));
}

void generalbattle_RefreshDungeonPageTab(Page page) {
  constexpr Color kChosen{255, 255, 255}, kOther{0xbe, 0x93, 0x76};
  // Callers without a page get the open one, if there is one.
  if (!page) page = OpenPage();
  if (!page || !Chapters()) return;
  for (int tab = kNormal; tab <= kTrials; ++tab) {
    const Node node = UI_GetNode(page, "Tab" + std::to_string(tab));
    const bool chosen = tab == TabOf(state.m_stage);
    Show(node, "Mark", chosen);
    UI_GetNode(node, "Back").setColor(chosen ? kChosen : kOther);
  }
}

// Moves a curtain across the page. The chapter changes while the curtain covers everything.
void generalbattle_ChaperSlider(const Page& page, bool toLeft, bool elite) {
  // The animation takes three steps, 0.8 seconds in total: one to cover the page, two halves of
  // waiting with the change between them, and one to uncover it.
  constexpr double kStep = 0.8 / 3, kWidth = 1350;
  constexpr Point kLeft{-kWidth / 2, 568}, kMiddle{320, 568}, kRight{kWidth, 568};
  const Node curtain = UI_GetNode(page, "Curtain");
  const int chapter = state.m_chapter + (toLeft ? -1 : 1);
  // A second touch during the animation does nothing. The check for an open chapter also ensures
  // that an elite chapter has a stage to show.
  if (curtain.hasAction() || !generalbattle_checkChapterOpened(chapter, elite)) return;
  const NodeAction change = CallFunc([=] {
    // The new chapter opens at its last open stage, in both directions.
    generalbattle_DungeonPageRefresh(chapter, elite ? generalbattle_getMaxElliteDungeonIdByChapterId(chapter)
                                                    : generalbattle_getMaxNormalDungeonIdByChapterId(chapter));
  });
  // The curtain starts on the side of the arrow and leaves on the other side. Going to the
  // previous chapter, it moves from x = -675 over 320 to 1350.
  curtain.runAction(Sequence({Place(toLeft ? kLeft : kRight), MoveTo(kStep, kMiddle), DelayTime(kStep / 2), change,
                              DelayTime(kStep / 2), MoveTo(kStep, toLeft ? kRight : kLeft)}));
}

void ChapterPage_TellOfNextChapter() { state.m_nextChapterTip = true; }

void GeneralBattleChapterDungeon_RefreshActionPointChangePage() {
  const std::string points = std::to_string(AccountData_GetResNumByType(RES_ACTION));
  for (const char* page : {kChapterPage, "UI/GeneralFight_DungeonDetail"})
    UI_Find<Text>(UI_GetPageLayerByName(page), "ActionPoints").setString(points);
}

MODULE(Features, ChapterPage) {
  state = {};
  Bubble_On(MainCity_Type_Dungeon, {.icon = "ui_button_Fight_here.png",
                                    .tap = Harvest_Res_EventOpenDungeon,
                                    .when =
                                        [] {
                                          // The condition holds from the minimum number of action
                                          // points on: with a minimum of 6, it is true at 6 and
                                          // false at 5. In the edition checked here, it is always
                                          // false.
                                          return !Util_IsBanShuVersion() && AccountData_GetResNumByType(RES_ACTION) >=
                                                                                MainCityBuilding_GetMiniActionPoint();
                                        },
                                    .unbuilt = true});
  Resources_Changed.always(GeneralBattleChapterDungeon_RefreshActionPointChangePage);  // two pages show the points
}
