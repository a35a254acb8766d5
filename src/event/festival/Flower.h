#pragma once
#include <array>
#include <vector>

// The titles that the player has from flowers; with one he can move his city to his lover's.
extern std::vector<int> g_flowerTitleTab;
inline constexpr std::array g_flowerTitles{150, 151};  // those that the event gives

// The flowers that players send each other, the cheapest first.
inline constexpr std::array g_flowerItemIDs{4142, 4143, 4144};
bool EventFlower_CanTran();  // he has a title
bool EventFlower_IsFlower(int itemID);
void EventFlower_Go();  // to the event of the flowers
