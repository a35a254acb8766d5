#pragma once

#include "core/GameData.h"

struct ExpItems;
struct Titan;

// How far a titan may grow, and what his next step takes.
constexpr int m_ExpItemList[] = {4500, 4501, 4502, 4503, 4504};

std::string_view Titan_LevelLimits(int quality);  // the constant that tells the highest level for each star
int Titan_MostLevel(const Titan& titan);
int Titan_MostStars(const Titan& titan);
struct TitanStarCost {
  ItemCount pieces, extra{};  // some stars need a second material
};
TitanStarCost Titan_CostOfStar(const Titan& titan, int starLevel);

ExpItems TitanDetail_CalculateNeedExpItems(int64_t experience);

// What he can do at once with what the player owns. Never true for a titan who isn't his.
bool TitanDetail_SubTabShowLevelUpTips(const Titan& titan);
bool TitanDetail_SubTabShowGearTips(const Titan& titan);
bool TitanDetail_SubTabShowStarUpTips(const Titan& titan);
bool Titan_HasLevelUpTitan();
bool Titan_HasStarUpTitan();
bool Titan_HasSkillUpTitan();
