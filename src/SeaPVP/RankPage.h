#pragma once

// The rankings of the season of sea battles: one for the player's zone, one for all kingdoms.
void SeaRanks_Ask();  // the response opens the page
void Event_SeaPVP_OpenRank();
void Event_SeaPVP_RankRefresh();
