#pragma once

// Asks the player at a few levels of his senate whether he likes the game, and sends him to the store to rate it or to
// the support desk. The levels depend on where he is asked.
void Util_OpenPleaseRatePage(bool completedImmi = false);
