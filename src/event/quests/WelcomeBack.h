#pragma once

// The event for players who return after a long time. It has quests whose points open chests, and packs.
void Event_WelcomeBackMainOpenReq();  // also works before the event is in the list of events
void Event_WelcomeBackMainOpenSure();
bool Event_WelcomeBackMainHasReward();
