/*
 * Draws the storeroom tab of the hero hall: a row of bag buttons and the content of the selected
 * bag. The last tab hands over to the constellation list, and the others show plain item rows.
 * bagTab holds the selection, and a change of it ends in a full redraw by Hero_Hall_RefreshTab3.
 */
#include "UISystem/ItemRow.h"
#include "UISystem/UI.h"
#include "core/City.h"
#include "core/Module.h"
#include "hero/HallPage.h"
#include "hero/HeroHall.h"
#include "hero/StarStoreroom.h"

// The storeroom of the hero hall, with several bags of items for heroes.

namespace {
// Tab 1 shows bag 21 and tab 4 shows bag 24. Tab 5 shows the constellation list instead.
constexpr int kFirstBag = 20, kConstellations = 5;
constexpr const char* kNames[] = {"LC_COMMON_Upgrade", "LC_HERO_Hero_RankView_Title2", "LC_STORE_ITM_Exchange_1",
                                  "LC_STORE_ITM_TrainingPoint_AllHeroes", "LC_HERO_Hero_Star"};
int bagTab = 1;
}  // namespace

void Hero_Hall_ChangeBagTab(int tab) {
  // Touching the open tab again keeps the selection and the list length.
  if (tab != bagTab) Hero_Hall_ResetConsBag();
  bagTab = tab;
  Hero_Hall_RefreshTab3();
}
void Hero_Hall_Bag_Refresh(int bag) {
  if (bag == kFirstBag + bagTab) Hero_Hall_RefreshTab3();
}

void Hero_Hall_RefreshTab3() {
  const Page page = HeroHall();
  if (!page) return;
  for (int tab = 1; tab <= kConstellations; ++tab) {
    const std::string button = "Bag" + std::to_string(tab);
    Say(page, button, kNames[tab - 1]);
    OnTouch(page, button, [=] { Hero_Hall_ChangeBagTab(tab); });
    Show(page, "BagMark" + std::to_string(tab), tab == bagTab);
  }
  const bool stars = bagTab == kConstellations;
  if (Hero_Hall_ShowsStoreroom()) Show(page, "Sort", stars && !UI_GetNode(page, "Catcher").isVisible());
  Show(page, "Bag", !stars);
  Show(page, "StarBag", stars);
  if (!stars) {
    ListView list = UI_GetListView(page, "Bag");
    return UI_ShowItems(list, UI_GetNode(page, "BagRow"), GetBag(kFirstBag + bagTab), {.icon = "Icon"});
  }
  Hero_Hall_RefreshDissolvePanel();
  Hero_Hall_RefreshConsBag();
  Hero_Hall_RefreshDetailInfoPanel();
}

MODULE(Features, HeroStoreroom) { bagTab = 1; }
