#pragma once
#include <array>
#include <cstdint>
#include <vector>

// The event of flowers: players send them to each other. Who gave and who got the most have titles.

// The titles that the player has from flowers; with one he can move his city to his lover's.
extern std::vector<int> g_flowerTitleTab;
inline constexpr std::array g_flowerTitles{150, 151};  // those that the event gives: who got, and who gave

// The flowers that players send each other, the cheapest first.
inline constexpr std::array g_flowerItemIDs{4142, 4143, 4144};
bool EventFlower_CanTran();  // he has a title
bool EventFlower_IsFlower(int itemID);
void EventFlower_Go();  // to the event of the flowers, or to how the last one ended

enum { kFlowerPlayers = 1, kFlowerGivers = 3 };  // who got the most, and who sent that player some
void EventFlower_ReqList(int type, int64_t userID = 0);

// Its page
void EventFlower_Open();
void EventFlower_Refresh();
