#pragma once
#include <vector>

// The tutorial. Features tell it what has happened (Enum/Guide.h).
bool Cinematic_Guide_FinishWaitingEvent(int event);  // false when no guide waits for it
bool Gamelogic_IsGuideRunning();
void Gamelogic_SetRunningGuide(bool running);
void Cinematic_StopGuide();  // the running one, and unlocks whatever it locked

// Start the first guide that is due, unless one runs; false when none started.
bool Gamelogic_InitGuide(bool tasksToo = false);
bool Gamelogic_UpdateAndRunHeroLevelOK(int heroLevel);  // a guide waits for heroes of that level
bool Gamelogic_UpdateAndRunServerTriggerGuide(int guideID);  // the server asks for one of its own

// The guide whose end was sent to the server and isn't confirmed yet; 0 for none.
int Cinematic_Guide_GetUnFinishGuideID();
void Cinematic_Guide_SetUnFinishGuideID(int guideID);

extern std::vector<int> g_Guide_Filter_tableNewbie;  // the guides of a new player, in their order
void Guide_Filter_FilterGuide();  // sorts the guides by what starts them, after the tables were loaded
void Guide_SpecialProcessFunc_SetGuideMonsterPos(int x, int y);  // of the monster that the server made for a guide
