#pragma once

// The event of thanks: items are exchanged, and spent on prayers.
constexpr int Event_ThanksGivenDay_GetPrayItemID() { return 6003; }
constexpr int Event_ThanksGivenDay_GetUniversalExchangeItemID() { return 6004; }
void Event_ThanksGivenDay_RewardAnimEnd();  // its draw buttons are free again
