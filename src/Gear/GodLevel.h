#pragma once

// Show the god's level and experience on different pages, in the controls "Level", "Exp", "ExpBar" and the optional button
// "AddExp".
void GearHero_RefreshOlympusInfo();
void Gear_RefreshForgeGodInfo();
void Gear_RefreshSuitListGodInfo();
void Gear_RefreshBagGodInfo();
void Temple_Believe_RefreshGodInfo();

int GodLevel();
