#pragma once

// The page of the season of sea battles: its rounds, and the player's rank.
void Event_SeaPVP_OpenSeaPVP();
void Event_SeaPVP_Refresh();
