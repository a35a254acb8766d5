#pragma once
#include "Halidom/Treasures.h"
#include "UISystem/ExpItems.h"

// How far treasures grow, and what it takes: experience for levels, fragments for stars. From 5 stars on those are stars of
// blessing, and the treasure awakens.
inline constexpr int kStars = 5, kBlessings = 3, kAwakensAtLevel = 15;
constexpr int m_ExpItemList[] = {19401, 19402, 19403, 19404, 19405};

int Treasure_MaxStar(int quality);             // without a blessing
int Treasure_MaxBlessing(int quality);         // with it
int Treasure_LevelCap(int quality, int star);  // 0 when none is told
int Treasure_LevelCap(const Treasure& treasure);
bool Treasure_CanAwaken(const Treasure& treasure);
bool Treasure_IsFull(const Treasure& treasure);                    // with all stars and levels: it needs no more fragments
std::vector<ItemCount> Treasure_StarCost(int treasure, int star);  // of the rise to that star

struct TreasureLimits {
  int star, level;
};
TreasureLimits Halidom_SetMaxBuff(const zgame::DataRow& treasure);

// Fragments that a treasure needs no more are exchanged into the item that all of its quality can use. 0 for none.
int HalidomDetail_GetItemID(int quality);
int Treasure_ExchangeRate(int quality);

// Whether the player owns what the next step takes.
ExpItems HalidomDetail_CalculateNeedExpItems(int64_t needed);
bool HalidomDetail_SubTabShowLevelUpTips(const Treasure& treasure);
bool HalidomDetail_SubTabShowStarUpTips(const Treasure& treasure, bool benediction = false);
