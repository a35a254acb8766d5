#pragma once

// Tells the player, once after an update, that a function of the game has changed, and leads him there.
void Util_ShowGamePopTip();
void Util_ShowGamePopTipFunc();  // leads him there
