#pragma once

// What a round and the season bring, on the common page of rewards.
void SeaAwards_ShowRound();  // asks for them where they aren't known
void Event_SeaPVP_OpenCurrRankAward();
void Event_SeaPVP_OpenAwardPop();  // about the season: its number, its end, the player's best rank
void Event_SeaPVP_OpenSeasonAward();
void Event_SeaPVP__OpenPrizeDetail(int kind);  // of the arena: 1 daily, 2 for a level, 3 for the season, else for victories
