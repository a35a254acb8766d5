#pragma once

// The tutorial. Features tell it what has happened (Enum/Guide.h).
bool Cinematic_Guide_FinishWaitingEvent(int event);  // false when no guide waits for it
bool Gamelogic_IsGuideRunning();
