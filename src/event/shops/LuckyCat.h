#pragma once

// The lucky cat: the player pays, and its reels show how many diamonds it gives back.
void Event_LuckyCatRefresh();
void Event_LuckyCatDiamondRefresh();  // his diamonds, without those that the reels still hide
void Event_LuckyCatAnimStop();        // the reels stand still, and what the cat has given is shown
