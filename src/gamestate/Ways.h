#pragma once
#include "host/Action.h"

// Ways on which tasks, jumps and pages lead the player, from wherever he is.

void GoIntoCity(Action action);  // runs it now, or when he has come there
void FindAlliance();             // the list of those that he can join
void GoToAlliance();             // his own, or that list

// The menu of a building in the city. It highlights one of its buttons: kUpgradeButton, kFunctionButton or kNoButton.
void Util_FocusMCBuildMenu(int buildingType, int highlightedButton = 0);
void GoToBuild(int buildingType, int highlightedButton);  // what can't be built yet leads to what it needs first
