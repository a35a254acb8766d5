#pragma once
#include "host/Action.h"

// Open places in the game for tasks, jump commands and pages, from any scene.

void GoIntoCity(Action action);  // runs the action in the city: now, or after loading it
void FindAlliance();             // requests the list of alliances that the player can join
void GoToAlliance();             // opens the player's alliance, or the list of alliances if there is none

// Opens the menu of a city building and highlights one of its buttons: kUpgradeButton, kFunctionButton or kNoButton.
void Util_FocusMCBuildMenu(int buildingType, int highlightedButton = 0);
// Opens the menu of a building. If it can't be built or upgraded yet, opens the menu of the building that it requires.
void GoToBuild(int buildingType, int highlightedButton);
