#pragma once

// Updates the main menu bar for the kingdom in view. The bar shows a notice if the player's city is in another kingdom.
void worldmap_setViewOtherServerNotice();

bool RefusedAbroad();  // returns true and shows a tip if the player's city isn't in the kingdom in view
