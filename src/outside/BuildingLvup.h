#pragma once

// The page shows what a new building or the next level of a building requires. Its button starts the build.
void BuildingLvup_OpenLvupPage(int buildingType);
void BuildingLvup_RefreshPage();
void BuildingLvup_ClosePage();

// ---- Only for stand-in pages
// Starts a new building. If no builder is free, offers a second one or shows a tip, and returns false.
bool BuildingLvup_Build(int buildingType, int place);
