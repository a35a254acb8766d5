/*
 * Counts shares in one map under "kind#key", so each combination has its own limit; reaching 300
 * entries empties the map and restarts the counts.
 */
#include "chat/ShareLimit.h"

#include "core/Module.h"

#include <map>

namespace {
constexpr int kMostShares = 5;
constexpr size_t kMostKeys = 300;

std::map<std::string, int> shares;
}  // namespace

bool Gamelogic_CheckShare(int kind, const std::string& key) {
  if (shares.size() >= kMostKeys) shares.clear();
  int& count = shares[std::to_string(kind) + "#" + key];
  if (count >= kMostShares) return false;
  ++count;
  return true;
}

MODULE(Core, ShareLimit) { shares.clear(); }
