#pragma once

// The trailer on the world map, in which a new player's game may begin.
constexpr int TRAILER_START_CAMERA_POS_X = 516, TRAILER_START_CAMERA_POS_Y = 554;  // the tile on which it opens

bool Trailer_IsInUse();               // new players of this server see it
void Script_Trailer_InitSceneData();  // prepares its armies and cities
void End_Trailer_Scripts();           // into the player's city
void Clear_Trailer_Scripts();         // he has left it
