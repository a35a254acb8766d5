#pragma once

// Who is best in the season, of the player's zone and of all servers. "UI/Event_SeaPVP_Rank"
void SeaRanks_Ask();  // the answer opens the page
void Event_SeaPVP_OpenRank();
void Event_SeaPVP_RankRefresh();
