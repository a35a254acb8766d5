#pragma once
#include <array>

#include "Cinematic/Script.h"

// The people in the player's city: patrols, guards, soldiers on the parade ground, and figures that only stand there. The
// host calls City_Cinematic_InitNodePath and City_Cinematic_InitNpc to set paths and figures (host/calls.h).
void City_Cinematic_NormalScript();                   // creates the people and starts their scripts
void City_Cinematic_Run();                            // runs in every frame in the city
void City_Cinematic_RefreshNpc();                     // shows the figures for the current time of day
void City_Cinematic_StartMoveToPark(int attackType);  // newly trained soldiers walk to the parade ground
void City_Cinematic_RefreshBuildSoldier();            // shows soldiers at the training buildings while their type is trained
void City_Cinematic_RefreshParkTeam();                // updates the number of soldiers on the parade ground
void City_Cinematic_SetCameraMoveTeamID(int armyID, int teamID);  // the camera follows that team; (0, 0): none
void City_Cinematic_UpdateCameraMove();
void City_Cinematic_Clear();     // stops the scripts when the player leaves the city
void City_Cinematic_ClearAll();  // forgets the figures for day and night

// Up to seven scripts run in parallel, one per slot. Slots start at 1. City_Cinematic_StartScript does nothing if the slot
// is in use.
constexpr int kCitySlots = 7;
void City_Cinematic_StartScript(int slot, const Script& script, bool loop);
// Runs one command of a script for one frame. Commands start at 1. Returns the command for the next frame, or 0 if the
// script has ended.
int City_Cinematic_Run_OneScript(int slot, int command, const Script& script);

// Resets the hundred points of the paths.
void City_Cinematic_InitPathTabh();
void City_Cinematic_InitScript();  // creates the scripts from the current points
