#pragma once
#include "UISystem/Widgets.h"

struct ActiveSet;

// The page of a hero's constellations: six slots, the active sets and the bonuses. Constellation_RequestEquipsInfo requests
// them and opens the page.
inline constexpr char kStarMain[] = "UI/Hero_Star_main";
void Constellation_OpenMainPage();
void Constellation_RefreshMainPage();
void Constellation_RefreshMainPageViaACK();
void Constellation_ShowSetDetail(const Node& node, const ActiveSet& set);

// Fills the six slots Slot1 to Slot6 of a page: Icon shows the equipped constellation, Numeral an empty slot.
void Constellation_ShowWorn(const Node& page);
