#pragma once
#include "host/Held.h"
#include "host/Widget.h"

namespace protocol {
class EventInfo;
class ProEventRankListInfo;
}  // namespace protocol
using TopWarRanking = Held<protocol::ProEventRankListInfo>;

// Who has held the temple in the middle of the war's page longest, who has lost most troops for it, and what both win. The
// two rankings of a page come one after the other; it opens once it has both. The server names the temple: the first of the
// kingdoms that fight for it.
void Event_TheTopWar_RankReq(const protocol::EventInfo& event, int server);
void Event_TheTopWar_SetRankData1(const TopWarRanking& conquest);
void Event_TheTopWar_SetRankData2(const TopWarRanking& losses);
void Event_TheTopWar_RankOpenSure();
void Event_TheTopWar_RankOpen();
void Event_TheTopWar_RankRefresh();

void Event_TheTopWar_RankRewardReq(const protocol::EventInfo& event, int server);
void Event_TheTopWar_SetRankReward1(const protocol::EventInfo& event);
void Event_TheTopWar_SetRankReward2(const TopWarRanking& losses);
void Event_TheTopWar_RankRewardSure();
void Event_TheTopWar_RankReward();
void Event_TheTopWar_RankRewardRefresh();

void Event_TheTopWar_ShowItemInfo(const zgame::Node& touched);  // of the item that it carries
