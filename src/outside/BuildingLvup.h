#pragma once

// What the next level of a building needs, or a new one, and the button that begins it.
void BuildingLvup_OpenLvupPage(int buildingType);
void BuildingLvup_RefreshPage();
void BuildingLvup_ClosePage();

// ---- Only for stand-in pages
void BuildingLvup_Build(int buildingType, int place);  // a new one, if a builder is free
