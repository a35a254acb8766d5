#pragma once

// Scripted scenes: the opening battle, the plot, and the trailer on the world map.
void Cinematic_Run();    // every frame
void Cinematic_Clear();  // ends the scene that runs, and those that would follow

// The scenes that a new player sees. Their ends lead into his city; what is cleared is gone from memory too.
void End_Begin_Scripts();
void End_Trailer_Scripts();
void Clear_Begin_Scripts();
void Clear_Plot_Scripts();
void Clear_Trailer_Scripts();

constexpr int TRAILER_START_CAMERA_POS_X = 516, TRAILER_START_CAMERA_POS_Y = 554;  // the tile on which the trailer opens
void Script_Trailer_InitSceneData();                                               // prepares its armies and cities
