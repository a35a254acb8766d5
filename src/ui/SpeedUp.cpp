#include "ui/SpeedUp.h"

#include "host/Log.h"

using zgame::Note;

void SpeedUp_OpenSpeedUpPage(int, int64_t) { Note(__func__); }
void SpeedUp_UpdateData() { Note(__func__); }
void SpeedUp_RefreshDiamond() { Note(__func__); }
void SpeedUp_ClosePage() { Note(__func__); }
void SpeedUp_PerClear() { Note(__func__); }

// The button never pops up, as nothing but its page shows it; hiding it runs every frame.
int64_t SpeedUp_GetPopBtachUseButtonLastShowTime() { return 0; }
void SpeedUp_SetBtachUseButtonState(bool) {}
