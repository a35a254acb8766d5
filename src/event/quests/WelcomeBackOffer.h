#pragma once

// Asks a returning player whether to continue in the old kingdom or to start in a new one.
int Event_WelcomeBackRecomandServer();  // the new kingdom, if the player has chosen to start there; otherwise 0
bool Event_WelcomeBackNeedChoose();     // true while the offer is open, until the player chooses to stay
void Event_WelcomeBackOpen();
