#pragma once
#include <array>
#include <vector>

// The titles that the player has from flowers; with one he can move his city to his lover's.
extern std::vector<int> g_flowerTitleTab;
inline constexpr std::array g_flowerTitles{150, 151};  // those that the event gives
