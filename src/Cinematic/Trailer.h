#pragma once
#include "Cinematic/Script.h"

// The trailer on the world map, with which a new player's game can start. Positions are tiles, and times are seconds.
constexpr int TRAILER_START_CAMERA_POS_X = 516, TRAILER_START_CAMERA_POS_Y = 554;  // the first position of the camera
constexpr double TRAILER_CAMERASTAY_WAITTIME = 1;
constexpr int TRAILER_CAMERAMOVE_1_DEST_X = 516, TRAILER_CAMERAMOVE_1_DEST_Y = 550;  // the battle
constexpr double TRAILER_CAMERAMOVE_1_MOVETIME = 4, TRAILER_CAMERAMOVE_1_END_WAITTIME = 2;
constexpr double TRAILER_CAMERAZOOM_1_ZOOMSCALE = 0.52, TRAILER_CAMERAZOOM_1_ZOOMTIME = 1.5;
constexpr double TRAILER_CAMERAZOOM_1_ZOOMEND_WAITTIME = 0.5;
constexpr double TRAILER_CAMERAZOOM_1_CONTINUE_TIME = 4;                             // timeout for the player's gesture
constexpr int TRAILER_CAMERAMOVE_2_DEST_X = 511, TRAILER_CAMERAMOVE_2_DEST_Y = 511;  // the royal city
constexpr double TRAILER_CAMERAMOVE_2_MOVETIME = 6, TRAILER_CAMERAMOVE_2_END_WAITTIME = 1;
constexpr double TRAILER_CAMERZOOM_2_STEP_1_TIME = 1, TRAILER_CAMERZOOM_2_STEP_2_TIME = 1;  // zooms out to the whole world
constexpr double TRAILER_CAMERMOVE_3_MOVETIME = 1;                                          // moves to the player's city
constexpr double TRAILER_CAMERZOOM_4_STEP_1_TIME = 0.3, TRAILER_CAMERZOOM_4_STEP_2_TIME = 0.5;  // zooms in to the city
constexpr double TRAILER_CAMERZOOM_4_TO_NORMAL_SCALE = 0.9;
constexpr double TRAILER_CAMERZOOM_4_CONTINUE_TIME = 3;

extern Script g_script_trailer_startMoveCamera;
void initScript_Trailer_StartMoveCamera();  // creates the script, unless it exists

bool Trailer_IsInUse();               // returns whether new players see the trailer
void Script_Trailer_InitSceneData();  // adds the objects of the trailer to the map
void End_Trailer_Scripts();           // ends the trailer and loads the player's city
void Clear_Trailer_Scripts();         // called when the player has left the trailer
