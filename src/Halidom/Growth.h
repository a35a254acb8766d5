#pragma once
#include "Halidom/Treasures.h"
#include "UISystem/ExpItems.h"

// How treasures grow: experience raises their level, fragments add stars. With 5 stars and level 15 a treasure can awaken.
// The stars that it gets then are called blessings.
inline constexpr int kStars = 5, kBlessings = 3, kAwakensAtLevel = 15;
constexpr int m_ExpItemList[] = {19401, 19402, 19403, 19404, 19405};

int Treasure_MaxStar(int quality);             // without blessings
int Treasure_MaxBlessing(int quality);         // the highest number of stars, including blessings
int Treasure_LevelCap(int quality, int star);  // 0 if the table has no limit
int Treasure_LevelCap(const Treasure& treasure);
bool Treasure_CanAwaken(const Treasure& treasure);
bool Treasure_IsFull(const Treasure& treasure);                    // returns whether it has all normal stars and levels
std::vector<ItemCount> Treasure_StarCost(int treasure, int star);  // the items for this star

struct TreasureLimits {
  int star, level;
};
TreasureLimits Halidom_SetMaxBuff(const zgame::DataRow& treasure);

// Returns the item ID of the shard of this quality, which spare fragments are exchanged for. 0 for none.
int HalidomDetail_GetItemID(int quality);
int Treasure_ExchangeRate(int quality);

// These check whether the player has the items for the next level or star.
ExpItems HalidomDetail_CalculateNeedExpItems(int64_t needed);
bool HalidomDetail_SubTabShowLevelUpTips(const Treasure& treasure);
bool HalidomDetail_SubTabShowStarUpTips(const Treasure& treasure, bool benediction = false);
