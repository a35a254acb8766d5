/*
 * Shows one ranking for a whole week on a page with the player's own row below the list. The
 * handler stores a new ranking and opens the page, which fills the list and then the own panel.
 * Rows come from a store of kept rows by their place, so they are reused when the list is filled
 * again. The functions that paint the page read `ranks`, so it must be set before they run.
 */
#include "event/ranks/RankAll.h"

#include "Enum/Cmd.h"
#include "Enum/Page.h"
#include "UISystem/Description.h"
#include "UISystem/KeptRows.h"
#include "UISystem/UI.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/Ranks.h"
#include "event/Rewards.h"
#include "protobuf/event.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_RankAll";
KeptRows rows(kPage, "Row");
Held<protocol::ProWeekEventRank> ranks;

// Finds the row by the user ID it carries. Returns a null node if the player isn't among the rows
// in the list, for example at place 620 when 500 are shown.
Node MyRow() {
  for (const Node& row : UI_GetListView(UI_GetPageLayerByName(kPage), "List").getItems())
    if (row.getInt64UserData() == ranks->myinfo().userid()) return row;
  return {};
}

void ShowMine(const Page& page) {
  const protocol::ProRankInfo& mine = ranks->myinfo();
  const Node panel = UI_GetNode(page, "Mine");
  // A user ID of 0 means that the message has no entry for the player.
  panel.setVisible(mine.userid() != 0);
  if (!mine.userid()) return;
  RankRow_ShowOwn(panel, mine);
  Say(panel, "Jump", "LC_COMMON_Position");
  // The button needs a row to scroll to, so this must run after the list was filled.
  Show(panel, "Jump", bool(MyRow()));
  OnTouch(panel, "Jump", Event_RankAll_EventJumpToMyPos);
}
}  // namespace

Layout Event_RankAll_GetCacheItemBuIndex(int place) { return rows.At(place); }
void Event_RankAll__PerClear() { rows.Clear(); }

void Event_RankAll_RefreshList() {
  constexpr int kMost = 500;
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  Show(page, "Empty", ranks->infos().empty());
  for (int i = 0; i < std::min(ranks->infos_size(), kMost); ++i) {
    // Places start at 1 and indexes at 0.
    const Layout row = rows.At(i + 1);
    RankRow_Show(row, ranks->infos(i));
    list.pushBackCustomItem(row);
  }
  ShowMine(page);
}

void Event_RankAll_EventJumpToMyPos() {
  if (const Node row = MyRow()) UI_GetListView(UI_GetPageLayerByName(kPage), "List").scrollToShow(row);
}

void Event_RankAll_Open() {
  const Page page = UI_OpenFullPage(kPage, "LC_EVENT_EVENT_Ranktitle");
  Say(page, "Empty", "LC_EVENT_EVENT_Total_ranking_1");
  Say(page, "RankTitle", "LC_ALLIANCE_rank_ranking");
  Say(page, "NameTitle", "LC_COMMON_Name1");
  Say(page, "ScoreTitle", "LC_EVENT_get_more_point_2");
  Say(page, "Rewards", "LC_EVENT_EVENT_reward");
  OnTouch(page, "Rewards", [] { Event_AwardOpen(ranks->rankrewards()); });
  UI_HelpOnTouch(page, "Help", "LC_POPBOX_Titile_Notice", "LC_EVENT_EVENT_Total_ranking_notice");
  Event_RankAll_RefreshList();
}

void Event_RankAll_Forget() { ranks = {}; }

// The server also sends this ranking with the ranks of past events. The page opens only if the ranking has changed, or if an
// external page has requested it and waits.
void Event_WeekEventRankAck(Held<protocol::ProWeekEventRank> record) {
  // Answered is called before the comparison, so that the waiting request is dealt with even if
  // the ranking is unchanged.
  const bool isRequested = Answered();
  // Compares the serialized messages, which covers all their fields. An equal ranking that nobody
  // requested is dropped here.
  if (!isRequested && ranks && ranks->SerializePartialAsString() == record->SerializePartialAsString()) return;
  ranks = record;
  Event_RankAll_Open();
}

MODULE(Events, EventRankAll) {
  ranks = {};
  HANDLE(EVENT_WEEK_EVENT_RANK_ACK, Event_WeekEventRankAck);
  Logout_OnCleanUp(LogoutPlace::Event_RankAll, Event_RankAll__PerClear);
}
