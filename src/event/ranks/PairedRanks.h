#pragma once
#include "event/ranks/PairedEvents.h"
#include "host/Held.h"

namespace protocol {
class OneRankList;
class ProEventRankListInfo;
}
using EventRanking = Held<protocol::ProEventRankListInfo>;

// The rankings of the treasure chest events and of the dragon war, with two tabs, and their rewards. Each chest has an event
// for the whole time and one for each day. The dragon war ranks players and alliances.
struct PairedRanks {
  EventPair ranks;
  std::string_view rewards[2];  // text keys: the titles of the reward pages
  std::string_view title, cup;  // `cup`: the picture of the chest below the first three
  bool daily, alliances;        // what the second tab shows
  bool shortScores = false;     // shortens the scores in the list: "12.3M"
};
const PairedRanks& PairedRanks_Of(int type);

void PairedRanks_Ask(int type);      // requests the ranks, even if they were received before, and opens them
void PairedRanks_Open(int type);     // opens the ranks that were received
void PairedRanks_Rewards(int type);  // opens the rewards, and requests them first if they are missing

// Functions for external pages that receive the ranks themselves. `chest` and `tab`, both from 1, select the event.
void Event_TreasureRankCacheData(const EventRanking& ranks, int tab, int chest);
void Event_TreasureRankCacheData(const protocol::OneRankList& alliances, int tab, int chest);  // for the dragon war
void Event_TreasureRankOpen(const EventRanking& ranks, int tab);
void Event_TreasureRankRewardOpen();
// This function and the next one show the ranks only if the page is already open.
void Event_DragonTreasureRankOpen(const EventRanking& players, int tab);
void Event_DragonTreasureRankOpen(const EventRanking& players, int tab, const protocol::OneRankList& alliances);
void Event_DragonTreasureRankRewardOpen();
Layout Event_TreasureRank_GetCacheeItemBuIndex(int place);  // the row at a place from 1; null if the page is closed
void Event_TreasureRank_PerClear();
