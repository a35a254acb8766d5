#pragma once
#include <set>
#include <string_view>

namespace zgame {
class Node;
}

// The tutorial. Features report events that its scripts wait for (Enum/Guide.h). An event stays finished until it is reset:
// scripts do that before the step that triggers it.
void Cinematic_Guide_RegisterWaitingEvents();        // resets all events
bool Cinematic_Guide_FinishWaitingEvent(int event);  // returns false if the event doesn't exist
bool Cinematic_Guide_ResetWaitingEvent(int event);
bool Cinematic_Guide_CheckCinematicEventFinished(int event);  // also returns true if the event doesn't exist
bool Cinematic_Guide_IsWaitingEvent(int event);

void Cinematic_Guide_SetCurrRunGuideID(int guideID);  // prepares the screen for the guide; the caller starts its script
bool Cinematic_Guide_IsGuideRunning(int guideID);
int Cinematic_Guide_GetCurrRunGuideID();  // stays the same after the guide has ended
int Cinematic_Guide_GetRunningScript();   // the guide whose script is running, even if other guides may start; 0: none

// Starts the first guide that is due in the current state, if no guide leads the player (GuideTurn.h). Returns whether a
// guide leads now. `tasksToo` includes the guide for the recommended task.
bool Gamelogic_InitGuide(bool tasksToo = false);
bool Gamelogic_UpdateAndRunHeroLevelOK(int heroLevel);         // called when a hero has reached that level
bool Gamelogic_UpdateAndRunFinishDungeonGuide(int chapterId);  // called when the chapter's page opens, for its won stages
bool Gamelogic_UpdateAndRunServerTriggerGuide(int guideID);    // called when the server requests that guide

// The guides that were reported to the server as finished, but aren't confirmed yet.
const std::set<int>& Cinematic_Guide_GetUnFinishGuides();
int Cinematic_Guide_GetUnFinishGuideID();              // one of them, or 0
void Cinematic_Guide_SetUnFinishGuideID(int guideID);  // adds a guide; 0 removes all
void Cinematic_Guide_Confirm(int guideID);

// The last control that the player tapped, for scripts that wait for a tap.
void Cinematic_Guide_RemoveTouchFocus(const zgame::Node& sender);  // records a tap and removes the highlight
// Returns whether the player tapped that control last. Each tap counts once. An empty page stands for any page.
bool Cinematic_Guide_TakeTouchEnd(int tag, std::string_view page);
void Cinematic_Guide_ResetTouchEnd();

void Guide_SpecialProcessFunc_Update();                          // runs in every frame while a script is running
void Guide_SpecialProcessFunc_SetGuideMonsterPos(int x, int y);  // of the monster that the server has created for a guide
