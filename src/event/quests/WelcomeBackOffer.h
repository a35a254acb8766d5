#pragma once

// Asks a returning player whether to continue in the old kingdom or to start in a new one.
int Event_WelcomeBackRecomandServer();  // the new kingdom, if the player has chosen to start there; otherwise 0
bool Event_WelcomeBackNeedChoose();     // returns whether the player still has to choose
void Event_WelcomeBackOpen();
