#pragma once

// The player's rank in a season of sea battles: 1 to 4, or 99 during the first battles, which determine the rank.
const char* Event_SeaPVP_GetRankIcon(int rank);
const char* Event_SeaPVP_GetRankRoundName(int rank);  // a text key
