#pragma once

// The look of the player's city: 100 times the skin and its level; 0 until the server has told.
extern int g_curSelSkinID;

void CitySkin_Load();
