#pragma once
#include "host/Action.h"

// Functions that open the city, a building's menu or the alliance, from any scene.

void GoIntoCity(Action action);  // runs the action in the city: now, or after loading it
void FindAlliance();             // requests the list of alliances that the player can join
void GoToAlliance();             // opens the player's alliance, or the list of alliances if there is none

// Opens the menu of a city building and highlights kUpgradeButton, kFunctionButton or, with kNoButton, nothing in it.
void Util_FocusMCBuildMenu(int buildingType, int highlightedButton = 0);
// Opens the menu of a building. If it can't be built yet, opens the menu of the building to build or upgrade first.
void GoToBuild(int buildingType, int highlightedButton);
