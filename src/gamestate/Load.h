#pragma once

// Each begins a load, which ends in another state of the game. Those without a page of their own run behind closed mist:
// Loading_MistClose(gamestate_Start_load_WorldMap, 0.60, 0.45).
void gamestate_Start_load_Base();
void gamestate_Start_load_MainCity(int origin);  // enLoadMainCity_FromLogin, enLoadMainCity_FromGuide, or 0
void gamestate_Start_load_WorldMap();
void gamestate_Start_load_beginMap();
void gamestate_Start_load_MapTrailer();
void gamestate_Start_load_GeneralBattle();
void gamestate_Start_load_RecordPlay();
void gamestate_Start_load_TaskBoss();
void gamestate_Start_load_SLGBattle();
void gamestate_Start_logout();
