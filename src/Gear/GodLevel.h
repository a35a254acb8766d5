#pragma once

// The god's level and experience, as four pages show them: "Level", "Exp", "ExpBar" and the button "AddExp".
void GearHero_RefreshOlympusInfo();
void Gear_RefreshForgeGodInfo();
void Gear_RefreshSuitListGodInfo();
void Gear_RefreshBagGodInfo();

int GodLevel();
