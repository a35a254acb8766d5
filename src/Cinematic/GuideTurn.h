#pragma once

// Decides which guide leads the player. A guide leads while it shows a text or points at a control. While it waits for a
// page, a scene or a building, other guides may start. It continues when this has appeared and no other guide leads.
// Gamelogic_IsGuideRunning() returns whether a guide leads. Only then are most other guides, the zoom and the hints for idle
// players blocked.
//
// A guide is saved as finished when the player sees something of it for the first time. So no guide is shown twice, and none
// is lost that the player hasn't seen.

// Starts a guide and suspends the one that leads. Returns false if the guide is finished or has already started, or if no
// guide may start in the current scene. In a battle, only guides with `inBattle` start.
bool Cinematic_Guide_Start(int guideID, bool inBattle = false);
bool Cinematic_Guide_IsDue(int guideID);       // true: neither finished nor started
bool Cinematic_Guide_IsUnderWay(int guideID);  // returns whether it leads or waits

bool Cinematic_Guide_Finish();  // the script has reached its end; returns true once the server has confirmed that
void Cinematic_Guide_End();     // stops the script and removes its texts, highlights, locks and armies
void Cinematic_Guide_GiveUp();  // marks the guide as finished, unlocks the screen and shows the menu

// Call before a jump to the recommended task. Suspends the guide that leads, unless it has pointed at this task.
void Cinematic_Guide_MakeWay();

void Cinematic_Guide_TakeTurns();  // runs in every frame outside of scenes
