#pragma once

int Event_WelcomeBackRecomandServer();  // the server offered to a returning player; 0 for none
void Event_WelcomeBackMainRefresh();

bool Event_WelcomeBackNeedChoose();  // he has not yet chosen where to go on
void Event_WelcomeBackOpen();
