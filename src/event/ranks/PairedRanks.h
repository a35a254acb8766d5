#pragma once
#include "event/ranks/PairedEvents.h"
#include "host/Held.h"

namespace protocol {
class OneRankList;
class ProEventRankListInfo;
}
using EventRanking = Held<protocol::ProEventRankListInfo>;

// The ranks of the events for treasure chests and of the dragon war, under two tabs, and what they win. Each chest has an
// event for the whole time and one for each day; in the dragon war players and alliances have ranks for all its time.
struct PairedRanks {
  EventPair ranks;
  std::string_view rewards[2];  // text keys: the titles of what they win
  std::string_view title, cup;  // the chest below the first three
  bool daily, alliances;        // the second event
};
const PairedRanks& PairedRanks_Of(int type);

void PairedRanks_Ask(int type);      // anew: what was told before counts no more
void PairedRanks_Open(int type);     // for the ranks that are there
void PairedRanks_Rewards(int type);  // asks for what isn't known yet

// The same for callers who have an answer in hand. The chest, from 1, and the tab say which event it is.
void Event_TreasureRankCacheData(const EventRanking& ranks, int tab, int chest);
void Event_TreasureRankCacheData(const protocol::OneRankList& alliances, int tab, int chest);  // of the dragon war
void Event_TreasureRankOpen(const EventRanking& ranks, int tab);
void Event_TreasureRankRewardOpen();
void Event_DragonTreasureRankOpen(const EventRanking& players, int tab);  // these two only refresh an open page
void Event_DragonTreasureRankOpen(const EventRanking& players, int tab, const protocol::OneRankList& alliances);
void Event_DragonTreasureRankRewardOpen();
Layout Event_TreasureRank_GetCacheeItemBuIndex(int place);  // none unless the page is open
void Event_TreasureRank_PerClear();
