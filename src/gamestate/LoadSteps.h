#pragma once

// Each function runs the step g_loadStep of its load (LOADING_..._STEP_... in Enum/Loading.h), then increases g_loadStep. A
// step that must wait doesn't increase it, and runs again in the next frame.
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

// Frames of the animation on a guide's loading page. At the first, the page covers the old scene; at the second, the new
// scene starts to load.
constexpr int kGuideLoadCovered = 80, kGuideLoadCleared = 190;

// Returns whether the current part of this animation has ended, and then pauses the animation at `frame`. Always returns
// true if there is no animation.
bool GuideActionHasReached(int frame);
