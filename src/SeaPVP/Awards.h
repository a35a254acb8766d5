#pragma once

// The rewards for a round and for the season of sea battles, on the common page for rewards.
void SeaAwards_ShowRound();  // requests them first if they are unknown
void Event_SeaPVP_OpenCurrRankAward();
void Event_SeaPVP_OpenAwardPop();  // opens a page about the season: its number, its end and the player's best rank
void Event_SeaPVP_OpenSeasonAward();
// Shows rewards of the arena. kind: 1 daily, 2 for a level, 3 for the season, other numbers for victories.
void Event_SeaPVP__OpenPrizeDetail(int kind);
