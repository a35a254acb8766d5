#pragma once
#include "UISystem/Widgets.h"

struct ActiveSet;

// What a hero wears in his six places, and what it gives him. It opens by Constellation_RequestEquipsInfo.
inline constexpr char kStarMain[] = "UI/Hero_Star_main";
void Constellation_OpenMainPage();
void Constellation_RefreshMainPage();
void Constellation_RefreshMainPageViaACK();
void Constellation_ShowSetDetail(const Node& node, const ActiveSet& set);

// The six places Slot1..., each with the Icon of what is worn there, or its Numeral.
void Constellation_ShowWorn(const Node& page);
