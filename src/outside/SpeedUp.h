#pragma once
#include <cstdint>

// The page that shortens a timed queue with items or diamonds.
void SpeedUp_OpenSpeedUpPage(int progType, int64_t progID);
void SpeedUp_UpdateData();
void SpeedUp_RefreshDiamond();
void SpeedUp_ClosePage();
void SpeedUp_PerClear();

// The button that uses many items at once. It shows for three seconds.
int64_t SpeedUp_GetPopBtachUseButtonLastShowTime();  // server time in ms when the button appeared last
void SpeedUp_SetBtachUseButtonState(bool show);
