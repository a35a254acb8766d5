#pragma once

// The god's level and experience, as these pages show them: "Level", "Exp", "ExpBar" and, where it is, the button "AddExp".
void GearHero_RefreshOlympusInfo();
void Gear_RefreshForgeGodInfo();
void Gear_RefreshSuitListGodInfo();
void Gear_RefreshBagGodInfo();
void Temple_Believe_RefreshGodInfo();

int GodLevel();
