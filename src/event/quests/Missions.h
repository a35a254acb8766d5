#pragma once

// An event with missions. They bring points, and points open chests.
void Event_ConstellationAward(bool onlyIfOpen = false);  // opens the page of chests, or only refreshes it
void Event_PlayConstellationUpPartical();                // plays the effect for a claimed mission
