/*
 * Fetches two rankings of the season and shows one at a time on a page with two tabs. SeaRanks_Ask
 * empties the state and requests the ranking of the kind in m_kind; the response handler stores it
 * under its own kind, opens the page if the request was awaited, and refreshes it. A touch on a
 * tab shows a stored ranking at once and requests one that is not stored yet.
 */
#include "SeaPVP/RankPage.h"

#include <algorithm>
#include <map>

#include "Enum/Cmd.h"
#include "Enum/Page.h"
#include "Enum/SeaPVP.h"
#include "SeaPVP/RankLevel.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Session.h"
#include "core/Waiting.h"
#include "event/Ranks.h"
#include "host/AccountData.h"
#include "host/ListContents.h"
#include "protobuf/common.pb.h"
#include "protobuf/sea3.pb.h"

using protocol::ProRankInfo;

namespace {
constexpr char kPage[] = "UI/Event_SeaPVP_Rank";

struct State {
  std::map<int, Held<protocol::SeaPvPEventRankInfo>> m_ranks;  // by kind: SEA_PVP_EVENT_SCENE_RANK or ..._TOTAL_RANK
  int m_kind = SEA_PVP_EVENT_TOTAL_RANK;
  Wanted m_rankRequest;
} state;

void RequestRanks() {
  protocol::PairValueInt64 request;
  request.set_key(state.m_kind);
  request.set_value(Util_GetAccountID());
  Request(GET_SEA_PVP_BATTLE_EVENT_RANK_REQ, request, state.m_rankRequest);
}

void Choose(int kind) {
  // The kind changes before its ranking is there. Until the response comes, a refresh finds
  // nothing under this kind and leaves the old rows on the page.
  state.m_kind = kind;
  if (state.m_ranks.contains(kind)) return Event_SeaPVP_RankRefresh();
  RequestRanks();
}

void ShowRank(const Node& row, const ProRankInfo& rank, bool tellServer) {
  RankRow_Show(row, rank);
  // Only the list marks players of other servers; a server ID of 0 leaves the mark out.
  const bool guest = tellServer && rank.serverid() != GetAccountData().GetHomeServerID();
  Write(row, "Name", FullName(rank.name(), rank.alliance(), guest ? rank.serverid() : 0, NameIn::List));
  UI_GetImageView(row, "Level").loadTexture(Event_SeaPVP_GetRankIcon(rank.amlevel()));
}

void ShowOwn(const Node& panel, const ProRankInfo& own) {
  constexpr int kFarBehindAfter = 30'000;
  // An empty name means that there is no entry for the player, so the panel is hidden.
  panel.setVisible(!own.name().empty());
  if (own.name().empty()) return;
  ShowRank(panel, own, false);
  // Rank 30,000 shows only the number, rank 30,001 gets the second line.
  if (own.rank() > kFarBehindAfter)
    Write(panel, "Rank", Whole(own.rank()) + "\n" + GetGameTextChar("LC_ALLIANCE_rank_outside"));
  Say(panel, "Find", "LC_COMMON_Position");
  OnTouch(panel, "Find", [id = own.userid()] {
    const ListView list = UI_GetListView(UI_GetPageLayerByName(kPage), "List");
    const auto rows = list.getItems();
    // Compares the player's ID with the number kept in each row. If the player is not among the
    // rows, the touch does nothing.
    const auto row = std::ranges::find(rows, id, &Node::getInt64UserData);
    if (row != rows.end()) list.scrollToShow(*row);
  });
}
}  // namespace

// Deletes the old rankings, so that the page opens with current ones.
void SeaRanks_Ask() {
  if (UI_HasPageLayer(kPage)) return;
  // This also returns to the total ranking, the default kind.
  state = {};
  RequestRanks();
}

void Event_SeaPVP_OpenRank() {
  if (UI_HasPageLayer(kPage)) return;
  const Page page = UI_OpenFullPage(kPage, "LC_ALLIANCE_rank_title");
  Say(page, "RankTitle", "LC_ALLIANCE_rank_ranking");
  Say(page, "NameTitle", "LC_COMMON_Name1");
  Say(page, "ScoreTitle", "LC_EVENT_get_more_point_2");
  Say(page, "Nobody", "LC_COMMON_Rank_Nobady");
  for (const auto& [tab, kind] : {std::pair("Zone", SEA_PVP_EVENT_SCENE_RANK), std::pair("All", SEA_PVP_EVENT_TOTAL_RANK)}) {
    Say(page, tab, "LC_ALLIANCE_rank_title");
    OnTouch(page, tab, [kind] { Choose(kind); });
  }
  Event_SeaPVP_RankRefresh();
}

void Event_SeaPVP_RankRefresh() {
  constexpr int kMaxRows = 100;
  const Page page = UI_GetPageLayerByName(kPage);
  const auto ranks = state.m_ranks.find(state.m_kind);
  if (!page || ranks == state.m_ranks.end()) return;
  // The tab of the shown ranking is disabled, so only the other one can be touched.
  UI_GetButton(page, "Zone").setEnabled(state.m_kind != SEA_PVP_EVENT_SCENE_RANK);
  UI_GetButton(page, "All").setEnabled(state.m_kind != SEA_PVP_EVENT_TOTAL_RANK);
  const ListView list = UI_GetListView(page, "List");
  SetContents(list, {state.m_kind});
  list.removeAllItems();
  const auto& best = ranks->second->seapvpeventrank();
  // 250 entries give 100 rows, 40 entries give 40.
  for (int i = 0; i < std::min(best.size(), kMaxRows); ++i)
    ShowRank(UI_AddRow(list, UI_GetNode(page, "Row")), best[i], true);
  Show(page, "Nobody", best.empty());
  ShowOwn(UI_GetNode(page, "OwnPanel"), ranks->second->usereventrank());
}

void Event_SeaPVP_OnPlayeRankAck(Held<protocol::SeaPvPEventRankInfo> ranks) {
  if (ranks->optype() == SEA_PVP_EVENT_SCENE_RANK || ranks->optype() == SEA_PVP_EVENT_TOTAL_RANK)
    state.m_ranks[ranks->optype()] = ranks;
  // Opening comes first because the refresh needs the page. If the page is open already, as after
  // a touch on a tab, this call does nothing and the refresh below shows the new ranking.
  if (Answered(state.m_rankRequest)) Event_SeaPVP_OpenRank();
  Event_SeaPVP_RankRefresh();
}

MODULE(Events, SeaPVP_RankPage) {
  state = {};
  HANDLE(GET_SEA_PVP_BATTLE_EVENT_RANK_ACK, Event_SeaPVP_OnPlayeRankAck);
}
