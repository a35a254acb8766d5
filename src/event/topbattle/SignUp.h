#pragma once
#include <cstdint>

// The sign-up for the top battle, in two stages: one player of each server chooses a temple, and later signs up for the final.
void Event_ApplyPeakWarReq();  // asks how things stand, and opens the page
void Event_OpenApplyPeakWar();
void Event_ApplyPeakWar_Refresh();
void Event_OpenApplyPeakwarPop(int place);  // one of the temples, from 1

void Event_ApplyFinalPeakWarReq();
void Event_OpenFinalAppluPeakWar();
void Event_FinalApplyPeakWar_Refresh();

// What the player's losses in the battle come to, as power, and how much it takes for its rewards.
int64_t EventGetTopBattleLostPower();
int64_t EventGetTopBattleLostLimitPower(int eventType = 0);
