#pragma once
#include "host/Geometry.h"

// Presents a hero that the player has gained. One whom he owned already came as pieces: they are shown next.
void Hero_Employ_Show_OpenHero(int heroID, int quality, int pieceID = 0, int pieces = 0);
void Hero_Employ_Show_OpenItem(int itemID, int amount);
zgame::Color Hero_Employ_Show_GetBorderColor(int quality);  // around a hero's large card

void Hero_Employ_Overview_Open(int kind);  // whom and what a kind of recruitment may bring
void Hero_Employ_Overview_Close();
