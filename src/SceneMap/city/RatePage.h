#pragma once

// Asks at some levels of the senate whether the player likes the game, then opens the app store or the support desk. Called
// when an upgrade starts or, with `completedImmi`, when it is completed immediately: then the levels are one higher.
void Util_OpenPleaseRatePage(bool completedImmi = false);
