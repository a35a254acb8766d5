#pragma once
#include "practice/Session.h"
#include "protobuf/sea3.pb.h"

namespace practice {

constexpr int kSeaServer = 901;  // on which the battles at sea are fought

// The season of a player: his rank, and the rounds that are held for it.
struct SeaSeason {
  protocol::SeaPvPBattleEventInfo season;
  protocol::UserCompetitionRecord matches;  // the last one first
  int lastRound = 0;
  int64_t queuedAt = 0;
};
SeaSeason& SeasonOf(const Session& session);
// The player has fought in his round: his place, how many ships he has sunk, and who has won.
protocol::SeaSettlementInfo Settle(Session& session, int place, int sunk, const std::string& champion);

bool IsAtSea(const Session& session);
void LeaveSea(Session& session);  // the city goes home

}  // namespace practice
