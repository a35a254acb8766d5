#pragma once

// What awaits a player who returns after a long time: quests whose points open chests, and packs.
void Event_WelcomeBackMainOpenReq();  // also before the event is listed
void Event_WelcomeBackMainOpenSure();
bool Event_WelcomeBackMainHasReward();
