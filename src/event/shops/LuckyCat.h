#pragma once

// The lucky cat, an event in which the player pays for a draw, and five reels show how many diamonds the cat gives.
void Event_LuckyCatRefresh();
void Event_LuckyCatDiamondRefresh();  // shows the player's diamonds, without those that the reels haven't shown yet
void Event_LuckyCatAnimStop();        // ends the draw and shows the won diamonds
