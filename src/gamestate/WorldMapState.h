#pragma once
#include "host/Action.h"

// The world map as a game state: what happens when the player enters it, such as music and the menu bar.

// Sets what happens when the player has entered the world map. Only one action can wait: a later one replaces it.
void gamestate_worldmapstate_SetEnterFunc(Action atEntry);
bool gamestate_worldmapstate_MistOpenEndEnterFuncExecute();  // runs the stored action once; returns false if there is none
