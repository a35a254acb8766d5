#pragma once

// The gear page of the god hero. It can go on to another page at once: 1 the talents, 2 the forge, 3 the storeroom.
void GearHero_OpenPage(int next = 0);
void GearHero_RefreshOlympusInfo();  // the god's level and experience
