#pragma once

// The god's level and experience, which four pages of the gear show.
void GearHero_RefreshOlympusInfo();
void Gear_RefreshForgeGodInfo();
void Gear_RefreshSuitListGodInfo();
void Gear_RefreshBagGodInfo();
