#pragma once

// The people of the city: patrols, guards, builders, soldiers on the parade ground.
void City_Cinematic_NormalScript();  // they go their ways
void City_Cinematic_Run();           // every frame
void City_Cinematic_StartMoveToPark(int attackType);  // newly trained soldiers walk to the parade ground
void City_Cinematic_RefreshBuildSoldier();            // those in training stand at their camps
void City_Cinematic_SetCameraMoveTeamID(int armyID, int teamID);  // the camera follows that team; (0, 0): none
void City_Cinematic_Clear();                          // they stop: the player leaves
void City_Cinematic_ClearAll();                       // forgets who is in the streets by day and by night
