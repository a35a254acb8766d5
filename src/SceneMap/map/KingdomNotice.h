#pragma once

// Updates the main menu bar for the kingdom in view. For a kingdom without the player's city, it shows a notice.
void worldmap_setViewOtherServerNotice();

bool RefusedAbroad();  // returns true and shows a tip if the player's city isn't in the kingdom in view
