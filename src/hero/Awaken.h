#pragma once

// The page on which a hero awakens: an upgrade beyond the highest normal quality.
extern bool g_hero_Awaken;  // the page is open
void Hero_Awaken_Open(int heroID);
void Hero_Awaken_Close();
void Hero_Awaken_PlayLvupEffect();
