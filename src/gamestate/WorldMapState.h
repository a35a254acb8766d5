#pragma once
#include "host/Action.h"

// The world map as a state of the game: what sounds and shows when the player comes to it.

// What is to happen once the player has come to it. One action waits: a later one takes its place.
void gamestate_worldmapstate_SetEnterFunc(Action atEntry);
bool gamestate_worldmapstate_MistOpenEndEnterFuncExecute();  // runs it, once; false when none waited
