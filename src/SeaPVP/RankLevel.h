#pragma once

// How well a player does in the sea battles of a season: levels 1 to 4, and 99 while his first battles place him.
const char* Event_SeaPVP_GetRankIcon(int rank);
const char* Event_SeaPVP_GetRankRoundName(int rank);  // a text of the game
