#pragma once
#include "practice/Session.h"
#include "protobuf/event.pb.h"

namespace practice {

protocol::EventListInfo ListedEvents(Session& session);
bool Runs(const protocol::SimpleEventInfo& event);
std::string EventName(int type);
int EventClass(int type);  // KING_EVENT, ALLIANCE_EVENT...

inline int EventItem(int number) {  // one of a few that events give
  constexpr int kItems[] = {201, 202, 301};
  return kItems[number % std::size(kItems)];
}

// ---- Events of points: what the player does gives some, and they fill chests. The best are rewarded at the end.
bool CountsPoints(int type);
void DescribePoints(protocol::EventInfo& event);  // what gives points, the chests, the rewards for ranks
void AddRankRewards(google::protobuf::RepeatedPtrField<protocol::EventRankRewardInfo>& tiers);
int64_t PointsIn(const Role& role, int type);
google::protobuf::RepeatedPtrField<protocol::ProRankInfo> RanksIn(const Role& role, int type);
int RankIn(const Role& role, int type);
void RewardRank(Session& session, int type);

void TellWaves(Session& session);                // of monsters: which one is here, and how many the player has beaten
void PostUnclaimed(Session& session, int type);  // what the event's quests have earned, once it is over
void RenewQuests(Session& session);

}  // namespace practice
