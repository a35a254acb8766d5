#pragma once
#include "host/calls.h"

// The royal city on the world map: its menu and its map label.
void Olympus_OpenPopMenu();       // requests the current name and portrait of the king, then opens the menu
void Olympus_OpenPopMenuInner();  // opens the menu with the stored data
void Olympus_RefreshOlympusTitleUI();
