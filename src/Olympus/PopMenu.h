#pragma once
#include "host/calls.h"

// The royal city on the world map: the menu of who taps it, and the title over it.
void Olympus_OpenPopMenu();       // asks who its president is now
void Olympus_OpenPopMenuInner();  // the answer has come
void Olympus_RefreshOlympusTitleUI();
