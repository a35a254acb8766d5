#pragma once
#include "host/Action.h"

// What is to happen once the player has come to the city or to the world map. One action waits for each: a later one
// takes its place.
void gamestate_maincitystate_SetEnterFunc(Action atEntry);
void gamestate_worldmapstate_SetEnterFunc(Action atEntry);

// Each runs the action that waits, once, and answers whether there was one.
bool gamestate_maincitystate_MistOpenEndEnterFuncExecute();
bool gamestate_worldmapstate_MistOpenEndEnterFuncExecute();
