#pragma once

#include "core/GameData.h"

struct ExpItems;
struct Titan;

// How far a titan can be upgraded, and what the next level or star costs.
constexpr int m_ExpItemList[] = {4500, 4501, 4502, 4503, 4504};

std::string_view Titan_LevelLimits(int quality);  // the name in GdConstData.csv of the highest levels by stars
int Titan_MostLevel(const Titan& titan);
int Titan_MostStars(const Titan& titan);
struct TitanStarCost {
  ItemCount pieces, extra{};  // some stars need a second material
};
TitanStarCost Titan_CostOfStar(const Titan& titan, int starLevel);

ExpItems TitanDetail_CalculateNeedExpItems(int64_t experience);

// For red dots: return whether the player can upgrade this titan or, in the last three functions, any titan now. Only the
// player's own titans count. The equipment tab never has a red dot.
bool TitanDetail_SubTabShowLevelUpTips(const Titan& titan);
bool TitanDetail_SubTabShowGearTips(const Titan& titan);
bool TitanDetail_SubTabShowStarUpTips(const Titan& titan);
bool Titan_HasLevelUpTitan();
bool Titan_HasStarUpTitan();
bool Titan_HasSkillUpTitan();
