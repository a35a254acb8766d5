#pragma once
#include "event/EventData.h"

namespace protocol {
class OneRankList;
}

// The dragon war, which has its own map. Players earn points for themselves and their alliances.
extern const EventAsk AskDragonScores;  // the best 100 alliances: the ranks of ALLIANCE_EVENT_DRAGON_ALLIANCE_SCORE_RANK
extern const EventAsk AskDragonRace;    // the race of the alliances: the ranks of ALLIANCE_EVENT_DRAGON_ALLIANCE_REACH_RANK

// How many alliances the last request for scores asked for. It is 1 if only the player's own alliance is needed.
extern int g_dragonAllianceScoreCount;
void Event_EventDragon_SendGetMsg(int count);
void Event_EventDragonSpeed_SendGetMsg(int count);
void Event_EventDragonSpeedAward_SendGetMsg();  // requests the race of the alliances and opens its page
void Event_EventDragon_AllianceScore(const protocol::OneRankList& list);
void Event_Dragon_KeepScores(const protocol::OneRankList& list);     // stores the ranks of the alliances by score
void Event_DragonSpeed_SetRank1(const protocol::OneRankList& list);  // stores the ranks of the alliances in the race
