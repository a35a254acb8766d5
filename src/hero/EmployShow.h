#pragma once
#include "host/Geometry.h"

// The pages that show a new hero or item. If the player already owned the hero, the page of the hero's fragments opens next.
void Hero_Employ_Show_OpenHero(int heroID, int quality, int pieceID = 0, int pieces = 0);
void Hero_Employ_Show_OpenItem(int itemID, int amount);
zgame::Color Hero_Employ_Show_GetBorderColor(int quality);  // for the border of a hero's large card

void Hero_Employ_Overview_Open(int kind);  // lists what the player can get for this ENLIST_TYPE_...
void Hero_Employ_Overview_Close();
