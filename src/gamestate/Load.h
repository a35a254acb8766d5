#pragma once
#include "host/Actions.h"
#include "host/Kept.h"

// Loads the scenes: releases the resources of the previous scene and prepares the next one, one step per frame.

// Each function starts a load, which ends in another game state. A mist transition can hide a load without a loading page:
// Loading_MistClose(gamestate_Start_load_WorldMap, 0.60, 0.45). The host starts the load of the base data.
void gamestate_Start_load_MainCity(int origin = 0);  // enLoadMainCity_FromLogin, enLoadMainCity_FromGuide, or 0
void gamestate_Start_load_WorldMap();
void gamestate_Start_load_beginMap();
void gamestate_Start_load_MapTrailer();
void gamestate_Start_load_GeneralBattle();
void gamestate_Start_load_RecordPlay();
void gamestate_Start_load_TaskBoss();
void gamestate_Start_load_SLGBattle();
void gamestate_Start_logout();

void gamestate_Load_Update();  // runs in each frame of the loading state

// The lock of the spinner (see Waiting) from the start of a city load until the player sees the city.
constexpr int kCityLoadLock = 9527;

extern int g_currentLoadingType;  // LOADING_...
extern int g_loadStep;            // the step that runs next

// Whether a guide has opened the loading page, and the animation of that page, which plays in parts during the load.
extern bool g_isGuideLoading;
extern zgame::ActionTimeline m_guideAction;

// What happens after the next city load: LOADING_FINISH_...
void gamestate_Load_SetLoadingFinishOper(int operation);
int gamestate_Load_GetLoadingFinishOper();
extern int g_enterMainCityFocusBuildingType;  // the type of the building to show after the next city load; 0 for none

extern bool g_bNeedLoadNewDayNightResWild;  // the world map must load its images for day or night
extern Kept<bool> g_isNeedReloadRes;        // base loads must read texts and particle effects again

void loadState_ClearLoadingRes();  // releases the images of the loading page
