#pragma once
#include "UISystem/UIManager.h"
#include "hero/HeroDetail.h"

namespace protocol {
class BaseHero;
}

// Shared by the source files of a hero's page.
inline constexpr char kHeroDetail[] = "UI/Hero_Detail";
inline Page HeroDetail() { return UI_GetPageLayerByName(kHeroDetail); }

// Return whether the page must point at this control. Only the first call returns true.
bool Hero_Detail_TakeFocus(HeroFocus focus);
bool Hero_Detail_TakeSlotFocus(int slot);
void Hero_Detail_PointAt(const Node& control);

void Hero_Detail_RefreshTab1(const Page& page, const protocol::BaseHero& hero);  // equipment and level
void Hero_Detail_RefreshTab2(const Page& page, const protocol::BaseHero& hero);  // training and skills
void Hero_Detail_RefreshTab3(const Page& page, const protocol::BaseHero& hero);  // army skills, rank and quality
