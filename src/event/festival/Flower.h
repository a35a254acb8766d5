#pragma once
#include <array>
#include <cstdint>
#include <vector>

// The flower event: players send each other flowers. The player who has received the most and the one who has sent the most
// get titles.

// The flower titles of the player. With one, the player can relocate the city next to that of a partner, whom the server
// selects.
extern std::vector<int> g_flowerTitleTab;
inline constexpr std::array g_flowerTitles{150, 151};  // the titles of the event: for receiving and for sending the most

// The flowers, the cheapest first.
inline constexpr std::array g_flowerItemIDs{4142, 4143, 4144};
bool EventFlower_CanTran();  // returns whether the player has a flower title
bool EventFlower_IsFlower(int itemID);
void EventFlower_Go();  // opens the event, or the results of the last one

// Requests the players who received the most flowers, or the players who sent some to `userID`.
enum { kFlowerPlayers = 1, kFlowerGivers = 3 };
void EventFlower_ReqList(int type, int64_t userID = 0);

// The page of the event.
void EventFlower_Open();
void EventFlower_Refresh();
