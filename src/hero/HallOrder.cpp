#include "Enum/Hero.h"
#include "UISystem/NodeActions.h"
#include "UISystem/UI.h"
#include "core/Module.h"
#include "hero/HallPage.h"
#include "hero/HeroHall.h"

// The panel on which the player chooses the order of his heroes.

static int order = g_Hero_OrderType_Power;

static constexpr const char* kNames[] = {"LC_HERO_PowerSort", "LC_HERO_InfantrySort", "LC_HERO_CavalrySort",
                                         "LC_HERO_ArcherSort", "LC_HERO_CatapultSort"};

int Hero_Hall_GetOrder() { return order; }

static void Hero_Hall_RefreshOrderPage(const Page& page) {
  for (int type = g_Hero_OrderType_Power; type <= g_Hero_OrderType_Catapult; ++type)
    Show(page, "OrderMark" + std::to_string(type), type == order);
  Say(page, "Sort", kNames[order - 1]);
}

static void Hero_Hall_EventOrder(int type) {
  order = type;
  Hero_Hall_RefreshOrderPage(HeroHall());
  Hero_Hall_RefreshList();
}

void Hero_Hall_InitOrder(const Page& page) {
  OnTouch(page, "Sort", [] { Hero_Hall_ShowOrderPage(true); });
  OnTouch(page, "Catcher", [] { Hero_Hall_ShowOrderPage(false); });  // any touch beside the panel
  for (int type = g_Hero_OrderType_Power; type <= g_Hero_OrderType_Catapult; ++type) {
    const std::string button = "Order" + std::to_string(type);
    Say(page, button, kNames[type - 1]);
    OnTouch(page, button, [=] { Hero_Hall_EventOrder(type); });
  }
  Hero_Hall_RefreshOrderPage(page);
  Show(page, "Orders", false);
  Show(page, "Catcher", false);
}

void Hero_Hall_ShowOrderPage(bool show) {
  const Page page = HeroHall();
  const Node panel = UI_GetNode(page, "Orders"), catcher = UI_GetNode(page, "Catcher");
  if (catcher.isVisible() == show) return;
  catcher.setVisible(show);
  Show(page, "Sort", !show);
  panel.setVisible(true);
  panel.setOpacity(255);
  if (show) return CommonUIAction_ScaleSimple(0, 1, 0.1, panel);
  CommonUIAction_ScaleFadeSimple(1, 0, 0.2, false, 0.05, panel, [](Node panel) { panel.setVisible(false); });
}

MODULE(Features, HeroHallOrder) { order = g_Hero_OrderType_Power; }
