#pragma once
#include <array>

#include "Cinematic/Script.h"

// The people of the city: patrols, guards, builders, soldiers on the parade ground. The host tells where they walk and who
// stands about (host/calls.h).
void City_Cinematic_NormalScript();                               // they go their ways
void City_Cinematic_Run();                                        // every frame
void City_Cinematic_RefreshNpc();                                 // who stands about at this time of day
void City_Cinematic_StartMoveToPark(int attackType);              // newly trained soldiers walk to the parade ground
void City_Cinematic_RefreshBuildSoldier();                        // those in training stand at their camps
void City_Cinematic_RefreshParkTeam();                            // on the parade ground as many as the player has
void City_Cinematic_SetCameraMoveTeamID(int armyID, int teamID);  // the camera follows that team; (0, 0): none
void City_Cinematic_UpdateCameraMove();
void City_Cinematic_Clear();     // they stop: the player leaves
void City_Cinematic_ClearAll();  // forgets who is in the streets by day and by night

// Seven scripts go on at the same time, each in its slot, from 1. A busy slot keeps its script.
constexpr int kCitySlots = 7;
void City_Cinematic_StartScript(int slot, const Script& script, bool loop);
// A frame of one: tries the command of that number, from 1, and tells which is next; 0 for none.
int City_Cinematic_Run_OneScript(int slot, int command, const Script& script);

// The hundred points of their ways.
void City_Cinematic_InitPathTabh();
void City_Cinematic_InitScript();  // from where the points are now
