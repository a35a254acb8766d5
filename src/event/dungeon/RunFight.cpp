/*
 * Starts the battles of a dungeon run and shows what can be learned about a boss beforehand. The
 * boss page leads either to RunFight_Send, which hands the free heroes and the soldiers of the run
 * to the page that sends an army, or to a scouting request. The answer to that request is kept in
 * g_run.scoutedBoss, from which the lineup page is filled, until that page closes.
 */
#include "event/dungeon/RunFight.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/Hero.h"
#include "Enum/March.h"
#include "UISystem/Icon.h"
#include "UISystem/Tips.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Module.h"
#include "event/dungeon/Run.h"
#include "event/dungeon/RunTables.h"
#include "outside/SendPage.h"

namespace {
constexpr char kBoss[] = "UI/Event_RroguelikeMonsterPop", kLineup[] = "UI/Task_SoldierInfo";
enum { kCloseLineup = 63 };

std::vector<int> FreeHeroes() {
  std::vector<const protocol::BaseHero*> free;
  for (const protocol::BaseHero& hero : Event_RoguelikeMain_GetHeroList())
    if (hero.status() == HERO_IN_CITY) free.push_back(&hero);
  // Heroes of equal quality keep their order in the run, because the sort is stable: qualities 3,
  // 5, 3 give the second hero, then the first, then the third.
  std::ranges::stable_sort(free, std::greater(), [](const auto* hero) { return hero->quality(); });
  std::vector<int> ids;
  for (const protocol::BaseHero* hero : free) ids.push_back(hero->id());
  return ids;
}

void ShowBoss(const Page& page) {
  const RogueBoss boss = BossOf(g_run.record->round());
  Say(page, "Name", boss.name);
  UI_GetImageView(page, "Portrait").loadTexture(boss.portrait);
}
}  // namespace

void RunFight_Send(int roundKind) {
  SendPage page{.sendType = SEND_TYPE_ROUGE_LIKE, .heroes = FreeHeroes(), .most = Event_RoguelikeMain_GetArmyMaxNum()};
  // Adds up entries of the same type, so 100 and 50 of one type become 150. Entries without
  // soldiers are left out, as they would create a key and the check for an empty map would no
  // longer work.
  for (const protocol::ProArmyInfo& troop : Event_RoguelikeMain_GetArmyList())
    if (troop.armycount() > 0) page.troops[troop.armytype()] += troop.armycount();
  if (page.troops.empty()) return Tip("LC_ALERT_march_army_not_enough");
  if (roundKind) page.params = {roundKind};
  Soldier_Send_OpenSendPage(page);
}

void Event_RoguelikeMain_OpenBossRoundPage() {
  const Page page = UI_OpenPage(kBoss);
  ShowBoss(page);
  Say(page, "Text", "LC_EVENT_Roguelike_40");
  Say(page, "Fight", "LC_MAP_Ui_button9");
  Say(page, "Scout", "LC_MAP_Ui_button8");
  OnTouch(page, "Fight", [] {
    UI_ClosePageLayerByName(kBoss);
    RunFight_Send(0);
  });
  OnTouch(page, "Scout", [] { Request(ROUGE_FAKE_SCOUT_ENEMY_REQ, g_run.scoutRequest); });
}

void ShowLineup(const Page& page, const std::vector<int>& heroes, const std::vector<protocol::ProArmyInfo>& troops) {
  constexpr int kFrame = 6;  // the color of the frames around the heroes
  const ListView list = UI_GetListView(page, "List");
  const auto addTitle = [&](const char* textKey) { Say(UI_AddRow(list, UI_GetNode(page, "TitleRow")), "Title", textKey); };
  if (!heroes.empty()) addTitle("LC_HERO_Hero_Name");
  for (size_t i = 0; i < heroes.size(); ++i) {
    const Node cell = UI_AddCell(list, UI_GetNode(page, "HeroRow"), i);
    Util_SetIconInWidget(UI_GetNode(cell, "Icon"), GetGameData(DataFileHeroBase, heroes[i]).GetChar("Head_Icon"), kFrame);
  }
  addTitle("LC_COMMON_Troops");
  for (size_t i = 0; i < troops.size(); ++i) ShowTroop(UI_AddCell(list, UI_GetNode(page, "TroopRow"), i), troops[i]);
}

// Reads g_run.scoutedBoss, so the answer must be stored before this is called.
void Event_RoguelikeMain_OpenBossScoutInfo() {
  const Page page = UI_OpenAnew(kLineup);
  UI_SetCloseListener(page, [] { g_run.scoutedBoss = {}; });
  UI_CloseOnTouch(page, kCloseLineup);
  ShowBoss(page);
  std::vector<int> heroes;
  for (const auto& hero : g_run.scoutedBoss->herose().list()) heroes.push_back(hero.id());
  ShowLineup(page, heroes, {g_run.scoutedBoss->armylist().begin(), g_run.scoutedBoss->armylist().end()});
}

void Event_RoguelikeMain_ScoutAck(Held<protocol::RougeScoutAck> boss) {
  // An answer that no pending request waits for is dropped, so it can't open the page.
  if (!Answered(g_run.scoutRequest)) return;
  g_run.scoutedBoss = std::move(boss);
  Event_RoguelikeMain_OpenBossScoutInfo();
}

MODULE(Events, RunFight) { HANDLE(ROUGE_FAKE_SCOUT_ENEMY_ACK, Event_RoguelikeMain_ScoutAck); }
