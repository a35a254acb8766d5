#pragma once

// Scripted scenes: the opening battle, the plot, and the trailer on the world map.
void Cinematic_Run();    // every frame
void Cinematic_Clear();  // ends the scene that runs, and those that would follow

constexpr int TRAILER_START_CAMERA_POS_X = 516, TRAILER_START_CAMERA_POS_Y = 554;  // the tile on which the trailer opens
void Script_Trailer_InitSceneData();                                               // prepares its armies and cities
