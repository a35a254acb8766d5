#pragma once

// The steps of each load, LOADING_..._STEP_... (Enum/Loading.h). One call runs the step that g_loadStep names and counts
// on; a step that must wait doesn't, and is tried again in the next frame.
void gamestate_Load_Base_Update();
void gamestate_Load_WorldMap_Update();
void gamestate_Load_MainCity_Update();
void gamestate_Load_LogOut_Update();
void gamestate_Load_BeginMap_Update();
void gamestate_Load_GeneralBattle_Update();
void gamestate_Load_MapTrailer_Update();
void gamestate_Load_RecordPlay_Update();
void gamestate_Load_TaskBoss_Update();
void gamestate_Load_SLGBattle_Update();

// Frames of the guide's loading page: from the first it hides the old scene, at the second the new one begins to load.
constexpr int kGuideLoadCovered = 80, kGuideLoadCleared = 190;

// Such a page plays its timeline in parts. Whether the part that plays is over; it then stands still at
// that frame. Without a timeline there is nothing to wait for.
bool GuideActionHasReached(int frame);
