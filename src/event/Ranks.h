#pragma once
#include <string>
#include <string_view>

#include <google/protobuf/repeated_field.h>

#include "UISystem/Widgets.h"

namespace protocol {
class KvkTrainServerList;
class ProEventRankListInfo;
class ProRankInfo;
}  // namespace protocol
using RankInfos = google::protobuf::RepeatedPtrField<protocol::ProRankInfo>;

// Requests the ranks of an event and opens them (see EventKind::showRanks). Server 0 is the home kingdom.
void Event_RankOpen(int type, int id, int server = 0);
void Event_RankOpenInner(int type);  // shows the received ranks on the shared ranking page

// A ranking for the shared page.
struct RankPage {
  std::string title;
  RankInfos ranks;
  bool alliances = false;  // ranks alliances instead of players
  std::string_view scoreKey = "LC_EVENT_get_more_point_2";
  const protocol::ProRankInfo* of = nullptr;  // the player whom the ranking is about, for the portrait; null for none
};
void Ranks_Open(const RankPage& ranks);
void Ranks_AskKingdoms(int eventType, int id);  // requests the scores of the kingdoms and opens them
void Event_KVKScoreRankOpen(const protocol::KvkTrainServerList& scores);  // shows the first four kingdoms of this list

// Fills a row with Rank, Name, Score and the mark Own for the player or their alliance. A tap on the row opens the player or
// alliance. Optional controls: Badge (replaces the first three ranks), Portrait, and Frame in the color of the player's god.
void RankRow_Show(const Node& row, const protocol::ProRankInfo& rank, bool alliances = false);
std::string_view PlaceBadge(int place);  // the badge of the first three ranks; "" for others
// Returns the player's own entry, or that of their alliance. If it isn't in the list, it is made from the rank and the
// points that the server sends separately.
protocol::ProRankInfo Ranks_Mine(const protocol::ProEventRankListInfo& ranks, bool alliances = false);
// Fills the player's own row. A rank beyond 30,000 gets a note that it is far behind.
void RankRow_ShowOwn(const Node& row, const protocol::ProRankInfo& rank, bool alliances = false);
// Shows the first three in the panels "Place1" to "Place3". Each has a row "Lord" and, optionally, the text "Nobody" for an
// empty place.
void Podium_Show(const Node& panel, const RankInfos& ranks, bool alliances = false);
