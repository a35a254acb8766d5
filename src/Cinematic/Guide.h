#pragma once
#include <set>
#include <string_view>

namespace zgame {
class Node;
}

// The tutorial. Features tell it what has happened (Enum/Guide.h). What has happened stays so until a script, about to
// bring it about, resets it.
void Cinematic_Guide_RegisterWaitingEvents();        // nothing has happened yet
bool Cinematic_Guide_FinishWaitingEvent(int event);  // false: there is no such event
bool Cinematic_Guide_ResetWaitingEvent(int event);
bool Cinematic_Guide_CheckCinematicEventFinished(int event);  // true for what is no event
bool Cinematic_Guide_IsWaitingEvent(int event);

void Cinematic_Guide_SetCurrRunGuideID(int guideID);  // it begins; whoever starts it also queues its script
bool Cinematic_Guide_IsGuideRunning(int guideID);
int Cinematic_Guide_GetCurrRunGuideID();  // also of one that has ended
int Cinematic_Guide_GetRunningScript();   // whose script runs now, whoever may start beside it; 0 for none

// Start the first guide that is due, unless one runs; false when none started.
bool Gamelogic_InitGuide(bool tasksToo = false);
bool Gamelogic_UpdateAndRunHeroLevelOK(int heroLevel);         // a guide waits for heroes of that level
bool Gamelogic_UpdateAndRunFinishDungeonGuide(int chapterId);  // a stage of that chapter was won
bool Gamelogic_UpdateAndRunServerTriggerGuide(int guideID);    // the server asks for one of its own

// The guides whose ends were sent to the server and aren't confirmed yet.
const std::set<int>& Cinematic_Guide_GetUnFinishGuides();
int Cinematic_Guide_GetUnFinishGuideID();              // one of them; 0 for none
void Cinematic_Guide_SetUnFinishGuideID(int guideID);  // one more; 0: all are confirmed
void Cinematic_Guide_Confirm(int guideID);

// The control that the player touched last, for scripts that wait for it.
void Cinematic_Guide_RemoveTouchFocus(const zgame::Node& sender);   // also whatever points at the control
bool Cinematic_Guide_TakeTouchEnd(int tag, std::string_view page);  // whether it was that one, once; of any page for none
void Cinematic_Guide_ResetTouchEnd();

void Guide_SpecialProcessFunc_Update();                          // every frame in which a script goes on
void Guide_SpecialProcessFunc_SetGuideMonsterPos(int x, int y);  // of the monster that the server made for a guide
