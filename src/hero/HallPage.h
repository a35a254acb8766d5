#pragma once
#include "UISystem/UIManager.h"

// Shared by the source files of the hero hall (see HeroHall.h).
inline constexpr char kHeroHall[] = "UI/Hero_Hall";
inline Page HeroHall() { return UI_GetPageLayerByName(kHeroHall); }

bool Hero_Hall_ShowsStoreroom();
int Hero_Hall_GetOrder();  // the order of the player's heroes: g_Hero_OrderType_...
void Hero_Hall_InitOrder(const Page& page);
void Hero_Hall_RefreshOrderPage();
void Hero_Hall_ShowOrderPage(bool show);
void Hero_Hall_ChangeBagTab(int tab);
