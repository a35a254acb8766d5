/*
 * Keeps the selected order of the heroes and runs the two sorting panels of the hall. A new hero
 * order is stored here and applied to the list at once, while a constellation order is only
 * requested, and its current value is read from StarBag_Order. Both panels share the Sort button
 * and the Catcher, whose visibility also records whether a panel is open. Hero_Hall_InitOrder has
 * to connect the controls before the player can use them.
 */
#include "Constellation/StarBag.h"
#include "Enum/Constellation.h"
#include "Enum/Hero.h"
#include "UISystem/NodeActions.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "hero/HallPage.h"
#include "hero/HeroHall.h"

// The panels on which the player selects the order of the heroes and, in the storeroom, the order of the constellations.

static int order = g_Hero_OrderType_Power;

// Indexed by order - 1, so the names must stay in the sequence of the g_Hero_OrderType values,
// from Power to Catapult.
static constexpr const char* kNames[] = {"LC_HERO_PowerSort", "LC_HERO_InfantrySort", "LC_HERO_CavalrySort",
                                         "LC_HERO_ArcherSort", "LC_HERO_CatapultSort"};

int Hero_Hall_GetOrder() { return order; }

// Updates the marks in both panels, but the Sort button has a single text, which names the order
// of the list now shown.
void Hero_Hall_RefreshOrderPage() {
  const Page page = HeroHall();
  for (int type = g_Hero_OrderType_Power; type <= g_Hero_OrderType_Catapult; ++type)
    Show(page, "OrderMark" + std::to_string(type), type == order);
  for (int type = STAR_SORT_TYPE_STAR_HIGH; type <= STAR_SORT_TYPE_TYPE_HIGH; ++type)
    Show(page, "StarMark" + std::to_string(type), type == StarBag_Order());
  Say(page, "Sort",
      Hero_Hall_ShowsStoreroom() ? "LC_HERO_Astrological_Order_" + std::to_string(StarBag_Order()) : kNames[order - 1]);
}

static void Hero_Hall_EventOrder(int type) {
  // Must be set before the two refreshes, which depend on the new order.
  order = type;
  Hero_Hall_RefreshOrderPage();
  Hero_Hall_RefreshList();
}
// The selection mark moves when the server has sorted the constellations.
static void Hero_Hall_EventStarOrder(int type) { StarBag_AskOrder(type); }
static void Hero_Hall_EventOpenOrder() { Hero_Hall_ShowOrderPage(true); }
static void Hero_Hall_EventCloseOrder() { Hero_Hall_ShowOrderPage(false); }

void Hero_Hall_InitOrder(const Page& page) {
  OnTouch(page, "Sort", Hero_Hall_EventOpenOrder);
  OnTouch(page, "Catcher", Hero_Hall_EventCloseOrder);  // any tap outside the panel
  OnTouch(page, "CloseStarOrders", Hero_Hall_EventCloseOrder);
  for (int type = g_Hero_OrderType_Power; type <= g_Hero_OrderType_Catapult; ++type) {
    const std::string button = "Order" + std::to_string(type);
    Say(page, button, kNames[type - 1]);
    OnTouch(page, button, [=] { Hero_Hall_EventOrder(type); });
  }
  for (int type = STAR_SORT_TYPE_STAR_HIGH; type <= STAR_SORT_TYPE_TYPE_HIGH; ++type) {
    const std::string number = std::to_string(type);
    Say(page, "StarOrder" + number, "LC_HERO_Astrological_Order_" + number);
    OnTouch(page, "StarOrder" + number, [=] { Hero_Hall_EventStarOrder(type); });
  }
  Hero_Hall_RefreshOrderPage();
  // Hides the panels directly. Hero_Hall_ShowOrderPage(false) would play the closing animation, or
  // do nothing if the Catcher is already hidden.
  for (const char* control : {"Orders", "StarOrders", "Catcher"}) Show(page, control, false);
}

void Hero_Hall_ShowOrderPage(bool show) {
  const Page page = HeroHall();
  const Node catcher = UI_GetNode(page, "Catcher");
  // Repeated calls with the same state end here, so a second tap doesn't restart an animation.
  if (catcher.isVisible() == show) return;
  catcher.setVisible(show);
  Show(page, "Sort", !show);
  if (show) {
    const Node panel = UI_GetNode(page, Hero_Hall_ShowsStoreroom() ? "StarOrders" : "Orders");
    panel.setVisible(true);
    // The closing animation fades the panel out, so its opacity has to be restored before it opens
    // again.
    panel.setOpacity(255);
    return CommonUIAction_ScaleSimple(0, 1, 0.1, panel);
  }
  // Checks both panels instead of asking which list is shown, so the open one also closes if the
  // list has changed in the meantime.
  for (const char* name : {"Orders", "StarOrders"}) {
    const Node panel = UI_GetNode(page, name);
    if (!panel.isVisible()) continue;
    // The panel is hidden in the callback, after the animation, because it would otherwise vanish
    // at once.
    CommonUIAction_ScaleFadeSimple(1, 0, 0.2, false, 0.05, panel, [](Node panel) { panel.setVisible(false); });
  }
}

MODULE(Features, HeroHallOrder) { order = g_Hero_OrderType_Power; }
