#pragma once

// The page that raises a hero beyond the highest quality.
extern bool g_hero_Awaken;  // it is open
void Hero_Awaken_Open(int heroID);
void Hero_Awaken_Close();
void Hero_Awaken_PlayLvupEffect();
