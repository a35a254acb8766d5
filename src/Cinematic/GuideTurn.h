#pragma once

// Whose turn it is. A guide leads: it speaks, or points at something that is there. Or it waits, for a page, a place or a
// building: others may begin, and it goes on when that has come and no other one leads. Then it is over.
// Gamelogic_IsGuideRunning() tells everybody whether one leads; what holds back others, the zoom and the hints for idle
// players asks nothing else.
//
// A guide is saved as finished when the player first sees something of it: it doesn't come again, and what he has never
// seen isn't lost.

// Whoever leads waits meanwhile. False for one that is finished or has begun, and where none may start. In a battle only
// those may for which it asks.
bool Cinematic_Guide_Start(int guideID, bool inBattle = false);
bool Cinematic_Guide_IsDue(int guideID);       // it isn't finished, nor about to be, and hasn't begun
bool Cinematic_Guide_IsUnderWay(int guideID);  // it leads or waits

bool Cinematic_Guide_Finish();  // its script is at its end: true once the server knows, and the next guide follows
void Cinematic_Guide_End();     // the script, and what it has put on the screen
void Cinematic_Guide_GiveUp();  // it counts as finished, and the player has his menu and his screen again

// The player follows his recommended task. A guide that has led him there goes on, any other one waits.
void Cinematic_Guide_MakeWay();

void Cinematic_Guide_TakeTurns();  // every frame outside of scenes
