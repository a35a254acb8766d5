/*
 * Shows one stage of the campaign: its title, stars and drops, and either why it is closed or the
 * ways to play it. The page itself carries the stage's ID, which painting and the attack button
 * read back, so the ID must be set before the first paint. Changes to the chapter data repaint the
 * open page. An attack checks the action points, asks for the battle and closes the page.
 */
#include "generalbattle/StageDetail.h"

#include "Enum/DataFile.h"
#include "Enum/Item.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/AccountData.h"
#include "core/GameData.h"
#include "generalbattle/BattleState.h"
#include "generalbattle/Chapter.h"
#include "hero/Formation.h"
#include "outside/Material.h"
#include "protobuf/chapter2.pb.h"

using zgame::DataRow;

namespace {
DataRow RowOf(int stage) { return GetGameData(DataFileDungeon, stage); }

// A stage with event drops is named after the first item hunted there, the others after their
// chapter. The number is the stage's place within its chapter.
std::string TitleOf(int stage) {
  const int number = GetDungeonIndex(stage, ChapterOf(stage));
  const ItemList hunted = EventDrops(stage);
  if (hunted.empty())
    return GameTextStringReplaceTab(GetGameTextChar("LC_MAP_Chapter_StageBegin"), {ChapterOf(stage), number});
  const std::string item = GetGameTextChar(GetGameData(DataFileItem, hunted[0].id).GetChar("STR_LC_T"));
  return GameTextStringReplaceTab(GetGameTextChar("LC_MAP_Chapter_50_levelname"), {item, number});
}

// Returns what the stage drops, starting with the items of an event.
ItemList DropsOf(int stage) {
  ItemList drops = EventDrops(stage);
  for (const ItemCount& drop : GetItemList(RowOf(stage).GetChar("CommonDrop"))) drops.push_back(drop);
  return drops;
}

// Finds the first condition that keeps a stage closed. Normal stages get a general text. Elite
// stages are checked first for the elite stage before them, then for the stage in PreDungeonID,
// which is named by chapter and number.
std::string WhyClosed(int stage) {
  const int before = GetPreElliteDungeonId(stage), opensIt = RowOf(stage).GetInt("PreDungeonID");
  if (!CheckDungeonIsEllite(stage)) return GetGameTextChar("LC_MAP_Stage_Notopen");
  if (before > 0 && !generalbattle_checkDungeonPassed(before)) return GetGameTextChar("LC_MAP_chapter_EliteCondition1");
  // Without a stage to name, or if that stage is already open, only the general text fits.
  if (opensIt <= 0 || generalbattle_checkDungeonOpened(opensIt)) return GetGameTextChar("LC_MAP_Stage_Notopen");
  return GameTextStringReplaceTab(GetGameTextChar("LC_MAP_chapter_EliteCondition2"),
                                  {ChapterOf(opensIt), GetDungeonIndex(opensIt, ChapterOf(opensIt))});
}

void ShowChallenges(const Node& panel, const Challenges& challenges) {
  for (const char* control : {"ChallengesTitle", "ChallengesBack", "Challenges"}) Show(panel, control, challenges.limited);
  Say(panel, "ChallengesTitle", "LC_MAP_Chapter_StageNum");
  // Shows the challenges left out of the total, such as 2/3. The text is written even when the
  // controls are hidden.
  Write(panel, "Challenges", std::to_string(challenges.left) + "/" + std::to_string(challenges.total));
}

// Safe to repeat: it sets the visibility of both parts each time, so "Closed" and "Ways" never
// show together.
void Paint(const Page& page, bool opened) {
  const int stage = page.getIntUserData();
  Write(page, "Title", ChapterTitle(stage));
  Write(page, "Stage", TitleOf(stage));
  ShowStars(page, GeneralBattleChapterDungeon_GetDungeonInfoById(stage)->score());
  Say(page, "DropsTitle", "LC_MAP_Chapter_StageFall");
  ShowDrops(page, DropsOf(stage));
  Show(page, "Closed", !opened);
  Show(page, "Ways", opened);
  // A closed stage ends here, so its attack, formation and sweep controls aren't set up.
  if (!opened) return Write(page, "Closed", WhyClosed(stage));

  const Node ways = UI_GetNode(page, "Ways");
  Say(ways, "FormationText", "LC_HERO_Adventure_Corps2");
  OnTouch(ways, "Formation", Hero_Formation_OpenCampaign);
  ShowChallenges(ways, ChallengesOf(stage));
  Say(ways, "CostTitle", "LC_MAP_Chapter_StageConsume");
  Write(ways, "Cost", std::to_string(RowOf(stage).GetInt("CostAP")));
  Say(ways, "AttackText", "LC_MAP_Stage_Button3");
  OnTouch(ways, "Attack", Event_ClickDungeonDetailAttack);
  ShowSweeps(ways, stage);
}
}  // namespace

int StageOnPage() { return UI_GetPageLayerByName(kStagePage).getIntUserData(); }

void generalbattle_OpenDungeonDetailPage(int dungeonId, bool opened) {
  const DataRow row = RowOf(dungeonId);
  if (!row) return;
  // An event stage is worth opening only while it has event drops. Otherwise a tip replaces the
  // page.
  if (row.GetInt("IsEventDungeon") > 0 && EventDrops(dungeonId).empty()) return Tip("LC_MAP_Chapter_50_tips");
  const Page page = UI_OpenAnew(kStagePage);
  page.setIntUserData(dungeonId);
  OnTouch(page, 258, generalbattle_CloseDungeonDetailPage);
  OnTouch(page, "Close", generalbattle_CloseDungeonDetailPage);
  GeneralBattleChapterDungeon_RefreshActionPointChangePage();
  Paint(page, opened);
  // The handler keeps its own copy of `opened`, so a repaint uses the value given when the page
  // was opened.
  Chapters_Changed.on(page, [=] { Paint(page, opened); });
}
void generalbattle_CloseDungeonDetailPage() { UI_ClosePageLayerByName(kStagePage); }

bool generalbattle_CheckAcitonPointEnoughForDungeon(int dungeonId, int count) {
  // Multiplies in 64 bits, so that a large count can't overflow. Ten challenges at 6 points each
  // need 60; having exactly 60 is enough.
  return AccountData_GetResNumByType(RES_ACTION) >= int64_t{count} * RowOf(dungeonId).GetInt("CostAP");
}

// Only the server checks whether a challenge is left.
void Event_ClickDungeonDetailAttack() {
  // The ID is read before the page closes, since the page is where it is stored.
  const int stage = StageOnPage();
  // With too few points the page for getting more opens instead, and the stage page stays open.
  if (!generalbattle_CheckAcitonPointEnoughForDungeon(stage)) return Material_SingleMain_ResItem(RES_ACTION);
  gamestate_generalbattlestate_ChallegeScenceReq(stage);
  generalbattle_CloseDungeonDetailPage();
}
