#pragma once

// The page shows what a new building or the next level of a building requires. Its button starts the build.
void BuildingLvup_OpenLvupPage(int buildingType);
void BuildingLvup_RefreshPage();
void BuildingLvup_ClosePage();

// ---- Only for stand-in pages
void BuildingLvup_Build(int buildingType, int place);  // starts a new building, or offers a second builder if necessary
