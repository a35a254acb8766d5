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

// Asks for the ranks of an event and shows them as its type does (EventKind::showRanks). Server 0 is the player's own.
void Event_RankOpen(int type, int id, int server = 0);
void Event_RankOpenInner(int type);  // on the common page

// The common page of ranks, from the first on.
struct RankPage {
  std::string title;
  RankInfos ranks;
  bool alliances = false;  // not players
  std::string_view scoreKey = "LC_EVENT_get_more_point_2";
  const protocol::ProRankInfo* of = nullptr;  // the player whom they are about: his portrait, which tells more of him
};
void Ranks_Open(const RankPage& ranks);
void Ranks_AskKingdoms(int eventType, int id);                            // of such an event
void Event_KVKScoreRankOpen(const protocol::KvkTrainServerList& scores);  // of servers, after a war

// A row with Rank, Name, Score and Own, which marks the player's own one or that of his alliance. A touch tells more. Some
// have a Badge in place of the first three ranks, the player's Portrait, and a Frame in the colour of his god.
void RankRow_Show(const Node& row, const protocol::ProRankInfo& rank, bool alliances = false);
std::string_view PlaceBadge(int place);  // of the first three; "" beyond
// The player himself, or his alliance: as the ranking has him, or as he is where it only tells his place.
protocol::ProRankInfo Ranks_Mine(const protocol::ProEventRankListInfo& ranks, bool alliances = false);
// Where he stands, also when that is far below the rows.
void RankRow_ShowOwn(const Node& row, const protocol::ProRankInfo& rank, bool alliances = false);
// The first three, apart from the others: "Place1" to "Place3", in each a row "Lord", and where it has one the text Nobody.
void Podium_Show(const Node& panel, const RankInfos& ranks, bool alliances = false);
