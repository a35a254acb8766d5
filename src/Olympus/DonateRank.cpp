/*
 * Fetches donation rankings from the server, keeps them by type and shows one of them on a page
 * with two tabs. A request stores its type in m_type at once; the handler of the answer stores the
 * ranking, repaints an open page, or opens the page if it is closed and the answer was awaited.
 * Painting reads the stored ranking for m_type, so both must be set before a refresh. Rankings
 * received since the page was opened are reused when the player changes tabs.
 */
#include "Olympus/DonateRank.h"

#include <set>

#include "Enum/Cmd.h"
#include "Enum/God.h"
#include "Enum/Page.h"
#include "Enum/Royal.h"
#include "UISystem/KeptRows.h"
#include "UISystem/PlayerNames.h"
#include "UISystem/UI.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Portrait.h"
#include "core/Waiting.h"
#include "host/ListContents.h"
#include "protobuf/monument2.pb.h"

namespace {
constexpr char kPage[] = "UI/Olympus_SkillDonateRank";

struct State {
  std::set<int> m_getted;  // the types of the rankings received since the player opened the page
  int m_type = 0;
  // Kept by type when the page closes; m_getted decides whether an entry is recent enough to be
  // shown on a tab change without a new request.
  std::map<int, Held<protocol::MonumentDonateList>> m_ranks;
  KeptRows m_players{kPage, "Player"}, m_alliances{kPage, "Alliance"};
  Wanted m_wanted;
} state;

// The ranking types of the two tabs.
struct Tabs {
  int daily, weekly;
};
constexpr Tabs kPlayers{MONUMENT_DONATE_MEMBER_DAILY, MONUMENT_DONATE_MEMBER_WEEKLY},
    kAlliances{MONUMENT_DONATE_ALLIANCE_DAILY, MONUMENT_DONATE_ALLIANCE_WEEKLY};
bool IsAllianceRanking(int type) { return type == kAlliances.daily || type == kAlliances.weekly; }

// Fills the fields that both kinds of row share and appends the row, so callers must go through
// the places in ascending order. The mark for the own entry depends on the place alone: with own =
// 3 just the third row shows it, and with a number outside the list no row does.
void AddRow(const Page& page, const Layout& row, int place, int own, int64_t score) {
  Write(row, "Rank", std::to_string(place));
  Write(row, "Score", Whole(score));
  Show(row, "Own", place == own);
  UI_GetListView(page, "Ranks").pushBackCustomItem(row);
}

void AddPlayers(const Page& page, const protocol::AsMemMDonateList& ranks) {
  // Places count from 1 while the protobuf list counts from 0, so place 1 reads list(0).
  for (int place = 1; place <= ranks.list_size(); ++place) {
    const protocol::UserMDonate& player = ranks.list(place - 1);
    const Layout row = state.m_players.At(place);
    UI_GetImageView(row, "Icon").loadTexture(Util_GetIconImageFile(player.icon()));
    Write(row, "Name", player.name());
    AddRow(page, row, place, ranks.myrank(), player.score());
  }
}

void AddAlliances(const Page& page, const protocol::AsMDonateList& ranks) {
  for (int place = 1; place <= ranks.list_size(); ++place) {
    const protocol::AsMDonate& alliance = ranks.list(place - 1);
    const Layout row = state.m_alliances.At(place);
    // The file name is built just for gods from 1 to enGodCount, for example icon_BelongGod_2.png
    // for 2; other values, such as 0, pass an empty name.
    const bool hasGod = alliance.god() >= 1 && alliance.god() <= enGodCount;
    UI_GetImageView(row, "Icon").loadTexture(hasGod ? "icon_BelongGod_" + std::to_string(alliance.god()) + ".png" : "");
    Write(row, "Name", FullName(alliance.name(), alliance.abbr()));
    Write(row, "Members", std::to_string(alliance.memcnt()));
    AddRow(page, row, place, ranks.myrank(), alliance.score());
  }
}

void Olympus_SkillDonateRank_EventClosePage() { Olympus_SkillDonateRank_ClosePage(); }
void Olympus_SkillDonateRank_EventChangeTab(int type) { Olympus_SkillDonateRank_InnerOpenByType(type); }

void PaintTab(const Page& page, Control tab, std::string_view caption, int type) {
  Say(page, tab, caption);
  Show(UI_GetNode(page, tab), "Mark", type == state.m_type);
  OnTouch(page, tab, [type] { Olympus_SkillDonateRank_EventChangeTab(type); });
}
}  // namespace

void Olympus_SkillDonateRank_OpenPage(int type) {
  // Forgetting what was received makes each tab load anew after opening, though older rankings
  // stay in m_ranks.
  state.m_getted.clear();
  Olympus_SkillDonateRank_SendGetMsg(type);
}

void Olympus_SkillDonateRank_SendGetMsg(int type) {
  // Set before the answer arrives, because the refresh in its handler paints the ranking of m_type
  // and not the type of the answer.
  state.m_type = type;
  protocol::MonumentDonateListReq request;
  request.set_type(type);
  Request(MONUMENT_DONATE_RANK_REQ, request, state.m_wanted);
}

void Olympus_SkillDonateRank_SetGetted(int type) { state.m_getted.insert(type); }
bool Olympus_SkillDonateRank_HasGetted(int type) { return state.m_getted.contains(type); }
void Olympus_SkillDonateRank_SetDonateRankInfo(Held<protocol::MonumentDonateList> ranks, int type) {
  state.m_ranks[type] = ranks;
}
Held<protocol::MonumentDonateList> Olympus_SkillDonateRank_GetDonateRankInfo(int type) {
  const auto ranks = state.m_ranks.find(type);
  return ranks == state.m_ranks.end() ? Held<protocol::MonumentDonateList>() : ranks->second;
}

void Olympus_SkillDonateRank_InnerOpenPage() {
  const Page page = UI_OpenFullPage(kPage, "LC_ALLIANCE_rank_title");
  Say(page, "RankHead", "LC_ALLIANCE_rank_ranking");
  Say(page, "ScoreHead", "LC_ALLIANCE_wage_contribution");
  OnTouch(page, "Back", Olympus_SkillDonateRank_EventClosePage);
  Olympus_SkillDonateRank_RefreshList();
}

void Olympus_SkillDonateRank_InnerOpenByType(int type) {
  // Until the answer arrives, the page keeps its present list and tab mark, since only a refresh
  // changes them.
  if (!Olympus_SkillDonateRank_HasGetted(type)) return Olympus_SkillDonateRank_SendGetMsg(type);
  state.m_type = type;
  Olympus_SkillDonateRank_RefreshList();
}

void Olympus_SkillDonateRank_RefreshList() {
  const Page page = UI_GetPageLayerByName(kPage);
  const auto ranks = Olympus_SkillDonateRank_GetDonateRankInfo(state.m_type);
  if (!page || !ranks) return;
  const bool alliances = IsAllianceRanking(state.m_type);
  const Tabs tabs = alliances ? kAlliances : kPlayers;
  PaintTab(page, "Tab1", "LC_ALLIANCE_GuildRC_page2_sub1", tabs.daily);
  PaintTab(page, "Tab2", "LC_ALLIANCE_GuildRC_page2_sub0", tabs.weekly);
  Say(page, "NameHead", alliances ? "LC_OTHER_File_Button1" : "LC_COMMON_Members");
  Say(page, "MembersHead", "LC_COMMON_Members");
  Show(page, "MembersHead", alliances);
  const ListView list = UI_GetListView(page, "Ranks");
  SetContents(list, {state.m_type});
  list.removeAllItems();
  if (alliances) AddAlliances(page, ranks->alliancelist());
  else AddPlayers(page, ranks->memlist());
}

void Olympus_SkillDonateRank_ClosePage() {
  state.m_getted.clear();
  state.m_type = 0;
  UI_ClosePageLayerByName(kPage);
}

Layout Olympus_SkillDonateRank_GetCacheItemBuIndex(int place) { return state.m_players.At(place); }
Layout Olympus_SkillDonateRank_GetCacheItem1BuIndex(int place) { return state.m_alliances.At(place); }
void Olympus_SkillDonateRank_PerClear() {
  state.m_players.Clear();
  state.m_alliances.Clear();
}

void Olympus_Msg_OnDonateRankAck(Held<protocol::MonumentDonateList> ranks) {
  Olympus_SkillDonateRank_SetGetted(ranks->type());
  Olympus_SkillDonateRank_SetDonateRankInfo(ranks, ranks->type());
  Olympus_SkillDonateRank_RefreshList();
  // Answered stands first so that it runs for each answer, even while the page is open. In that
  // case the refresh above has done the work; a newly opened page paints itself from the stored
  // ranking.
  if (Answered(state.m_wanted) && !UI_HasPageLayer(kPage)) Olympus_SkillDonateRank_InnerOpenPage();
}

MODULE(Features, DonateRank) {
  state = {};
  HANDLE(MONUMENT_DONATE_RANK_ACK, Olympus_Msg_OnDonateRankAck);
  // This hook releases just the rows; the stored rankings are reset by the assignment above.
  Logout_OnCleanUp(LogoutPlace::Olympus_SkillDonateRank, Olympus_SkillDonateRank_PerClear);
}
