#pragma once
#include "host/Actions.h"
#include "host/Kept.h"

// Between two scenes: drops what the old one used and prepares the new one, a step a frame.

// Each begins a load, which ends in another state of the game. Those without a page of their own run behind closed mist:
// Loading_MistClose(gamestate_Start_load_WorldMap, 0.60, 0.45). The base load is begun by the host.
void gamestate_Start_load_MainCity(int origin = 0);  // enLoadMainCity_FromLogin, enLoadMainCity_FromGuide, or 0
void gamestate_Start_load_WorldMap();
void gamestate_Start_load_beginMap();
void gamestate_Start_load_MapTrailer();
void gamestate_Start_load_GeneralBattle();
void gamestate_Start_load_RecordPlay();
void gamestate_Start_load_TaskBoss();
void gamestate_Start_load_SLGBattle();
void gamestate_Start_logout();

void gamestate_Load_Update();  // every frame

// Holds the waiting indicator from the beginning of a city load until the player sees his city.
constexpr int kCityLoadLock = 9527;

extern int g_currentLoadingType;  // LOADING_...
extern int g_loadStep;            // the step that runs next

// A load that a guide opened plays the loading page's timeline in stages.
extern bool g_isGuideLoading;
extern zgame::ActionTimeline m_guideAction;

// What follows the next city load: LOADING_FINISH_OPEN_NEXT_DUNGEON.
void gamestate_Load_SetLoadingFinishOper(int operation);
int gamestate_Load_GetLoadingFinishOper();
extern int g_enterMainCityFocusBuildingType;  // the building to show when the city is next entered; 0 for none

extern bool g_bNeedLoadNewDayNightResWild;  // the world map must load its look of day or night anew
extern Kept<bool> g_isNeedReloadRes;        // the next base load reads texts and effects again

void loadState_ClearLoadingRes();  // drops the pictures of the loading page
