#pragma once
#include "host/Held.h"
#include "host/Widget.h"

namespace protocol {
class EventInfo;
class ProEventRankListInfo;
}  // namespace protocol
using TopWarRanking = Held<protocol::ProEventRankListInfo>;

// Two rankings for the temple in the middle of the war's page, and their rewards: who has held the temple longest, and who
// has lost the most soldiers for it. The rankings are requested one after the other, and the page opens when both have
// arrived. In a request, the first kingdom that fights for a temple stands for this temple.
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

void Event_TheTopWar_ShowItemInfo(const zgame::Node& touched);  // shows the item whose ID is the control's integer
