#pragma once
#include "UISystem/UIManager.h"
#include "hero/HeroDetail.h"

namespace protocol {
class BaseHero;
}

// What the files of a hero's page share.
inline constexpr char kHeroDetail[] = "UI/Hero_Detail";
inline Page HeroDetail() { return UI_GetPageLayerByName(kHeroDetail); }

// The control that the page was opened for: true once, while that hero's tab is painted first.
bool Hero_Detail_TakeFocus(HeroFocus focus);
bool Hero_Detail_TakeSlotFocus(int slot);
void Hero_Detail_PointAt(const Node& control);

void Hero_Detail_RefreshTab1(const Page& page, const protocol::BaseHero& hero);  // equipment, and his level
void Hero_Detail_RefreshTab2(const Page& page, const protocol::BaseHero& hero);  // training and skills
void Hero_Detail_RefreshTab3(const Page& page, const protocol::BaseHero& hero);  // for the army: skills, rank, quality
