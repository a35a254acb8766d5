#pragma once
#include "event/EventData.h"

namespace protocol {
class OneRankList;
}

// The war against the dragon, on a map of its own. Players earn points for themselves and for their alliances.
extern const EventAsk AskDragonScores;  // of all alliances, as the ranks of ALLIANCE_EVENT_DRAGON_ALLIANCE_SCORE_RANK
extern const EventAsk AskDragonRace;    // as those of ALLIANCE_EVENT_DRAGON_ALLIANCE_REACH_RANK

extern int g_dragonAllianceScoreCount;  // how many alliances were asked for last; with 1 the player's own is meant
void Event_EventDragon_SendGetMsg(int count);
void Event_EventDragonSpeed_SendGetMsg(int count);
void Event_EventDragonSpeedAward_SendGetMsg();  // the answer opens the races
void Event_EventDragon_AllianceScore(const protocol::OneRankList& list);
void Event_Dragon_KeepScores(const protocol::OneRankList& list);     // the ranks of all alliances,
void Event_DragonSpeed_SetRank1(const protocol::OneRankList& list);  // and of their race
