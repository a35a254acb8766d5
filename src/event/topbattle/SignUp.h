#pragma once
#include <cstdint>

// The sign-up for the top battle. In the first stage, the champion of each kingdom chooses a temple. For the final stage,
// the champions of the winning kingdoms sign up again.
void Event_ApplyPeakWarReq();  // requests the current state; the response opens the page
void Event_OpenApplyPeakWar();
void Event_ApplyPeakWar_Refresh();
void Event_OpenApplyPeakwarPop(int place);  // shows a temple from the champion's list; `place` starts at 1

void Event_ApplyFinalPeakWarReq();
void Event_OpenFinalAppluPeakWar();
void Event_FinalApplyPeakWar_Refresh();

// The power of the soldiers that the player has lost in the battle, and the loss that is needed for its rewards.
int64_t EventGetTopBattleLostPower();
int64_t EventGetTopBattleLostLimitPower(int eventType = 0);
