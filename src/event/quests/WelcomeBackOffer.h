#pragma once

// A returning player chooses whether he goes on here or begins on a new server.
int Event_WelcomeBackRecomandServer();  // the server offered to him; 0 for none
bool Event_WelcomeBackNeedChoose();     // he has not yet chosen
void Event_WelcomeBackOpen();
