/*
 * Lists the heroes and soldiers of the run on one page. The page is built once when it opens:
 * first a cell for each hero, then a row for each level that has soldiers, from the highest level
 * down. Opening it also removes the mark at the heroes button of the run page.
 */
#include "event/dungeon/RunHeroes.h"

#include <algorithm>

#include "Enum/Roguelike.h"
#include "UISystem/TypeLooks.h"
#include "UISystem/UI.h"
#include "core/Numbered.h"
#include "event/dungeon/Run.h"
#include "hero/HeroCell.h"
#include "hero/SkillShow.h"

namespace {
constexpr char kPage[] = "UI/Event_RoguelikeHero";
constexpr int kTroopCells = 4;

void ShowHeroes(const Page& page) {
  const RogueHeroes& heroes = Event_RoguelikeMain_GetHeroList();
  for (int i = 0; i < heroes.size(); ++i) {
    const Node cell = UI_AddCell(UI_GetListView(page, "Heroes"), UI_GetNode(page, "HeroRow"), i);
    UI_ShowHero(cell, heroes[i]);
    OnTouch(cell, "Info", [id = heroes[i].id()] { Hero_Hall_OpenHeroSkillShowPage(id, true); });
  }
}

// Adds a row with the soldiers of a level. The row of the highest level also contains soldiers above that level.
void ShowTroops(const Page& page, int level) {
  std::vector<const protocol::ProArmyInfo*> troops;
  // Clamping puts each entry in exactly one row: a level of 0 counts as 1, so it lands in the
  // lowest row.
  for (const protocol::ProArmyInfo& troop : Event_RoguelikeMain_GetArmyList())
    if (std::clamp(Event_RoguelikeMain_GetArmyLevelByType(troop.armytype()), 1, MAX_ARMY_LEVEL) == level)
      troops.push_back(&troop);
  if (troops.empty()) return;
  // The row has the controls Cell1 to Cell4, so a fifth entry of the level gets no cell. The
  // minimum also keeps resize from adding null pointers to a shorter list.
  troops.resize(std::min<size_t>(troops.size(), kTroopCells));
  const Layout row = UI_AddRow(UI_GetListView(page, "Troops"), UI_GetNode(page, "TroopRow"));
  UI_GetImageView(row, "Level").loadTexture(CommUIFunc_GetNormalStartIconByStarLv(level));
  int64_t total = 0;
  for (size_t i = 0; i < troops.size(); ++i) {
    const Node cell = UI_GetNode(row, "Cell" + std::to_string(i + 1));
    cell.setVisible(true);
    ShowTroop(cell, *troops[i]);
    total += troops[i]->armycount();
  }
  Write(row, "Total", GetGameTextChar("LC_COMMON_Total") + ":" + Whole(total));
}
}  // namespace

void Event_RoguelikeMain_OpenHeroPage() {
  if (Event_RoguelikeMain_GetHeroList().empty()) return;
  const Page page = UI_OpenAnew(kPage, "LC_EVENT_Roguelike_17");
  Say(page, "HeroesTitle", "LC_OTHER_File_Button3");
  Say(page, "TroopsTitle", "LC_COMMON_Troops");
  ShowHeroes(page);
  for (int level = MAX_ARMY_LEVEL; level >= 1; --level) ShowTroops(page, level);
  UI_Find(UI_GetPageLayerByName(kRunPage), "RedHeroes").setVisible(false);
}
