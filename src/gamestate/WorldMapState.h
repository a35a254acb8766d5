#pragma once
#include "host/Action.h"

// The world map as a game state: what happens when the player enters it, such as music and the menu bar.

// Sets what happens when the next mist transition has ended on the world map. A later action replaces the waiting one.
void gamestate_worldmapstate_SetEnterFunc(Action atEntry);
bool gamestate_worldmapstate_MistOpenEndEnterFuncExecute();  // runs the stored action once; returns false if there is none
