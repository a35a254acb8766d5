#pragma once

// Missions whose points open chests.
void Event_ConstellationAward(bool onlyIfOpen = false);  // the chests
void Event_PlayConstellationUpPartical();                // a mission has been claimed
