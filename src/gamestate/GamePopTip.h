#pragma once

// Tells the player that the talents of the gods have changed. From level 6 of the senate, the page opens each time the
// player enters the city, until the player has tapped its button, which opens the talents.
void Util_ShowGamePopTip();
void Util_ShowGamePopTipFunc();  // opens the talents
