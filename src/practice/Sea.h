#pragma once
#include "practice/Session.h"
#include "protobuf/sea3.pb.h"

// In a season of sea battles, cities fight each other as ships.
namespace practice {

constexpr int kSeaServer = 901;  // the server ID of the sea

// A player's season, with its rounds.
struct SeaSeason {
  protocol::SeaPvPBattleEventInfo season;
  protocol::UserCompetitionRecord matches;  // the latest one first
  int lastRound = 0;
  int64_t queuedAt = 0;
};
SeaSeason& SeasonOf(const Session& session);
// Saves the result of the player's round and posts the reward. `place` is the player's rank, `sunk` the number of ships that
// the player has sunk, and `champion` the winner's name.
protocol::SeaSettlementInfo Settle(Session& session, int place, int sunk, const std::string& champion);

bool IsAtSea(const Session& session);
void LeaveSea(Session& session);  // moves the city back to its kingdom

}  // namespace practice
