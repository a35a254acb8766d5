/*
 * Shows the rankings of paired events on one page with two tabs, and their rewards on a second
 * page. The table `kAll` describes the pairs, and PairedRanks_Of finds the entry for an event
 * type. A tap on a tab goes through Choose, which opens ranks that were already received and
 * requests the others. PairedRanks_Open records the type in `state`, where the functions for
 * external pages look up which pair a tab number refers to. Both pages are painted from the data
 * kept for the event, so this must be stored before they open.
 */
#include "event/ranks/PairedRanks.h"

#include <algorithm>
#include <set>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Description.h"
#include "UISystem/KeptRows.h"
#include "UISystem/Period.h"
#include "UISystem/PlayerNames.h"
#include "core/LogoutCleanup.h"
#include "core/Module.h"
#include "event/Ranks.h"
#include "event/Rewards.h"
#include "event/ranks/Dragon.h"
#include "host/AccountData.h"
#include "protobuf/event.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_Treasure_Rank", kRewards[] = "UI/Event_Treasure_AwardInfo";
KeptRows rows(kPage, "Row");

// Builds the entry of a chest. The last two values say that the second tab is a daily ranking and
// doesn't list alliances.
constexpr PairedRanks Chest(int total, int daily, std::string_view cup) {
  return {{{{total, "LC_EVENT_Treasure_total_rank"}, {daily, "LC_EVENT_Treasure_daily_rank"}}},
          {"LC_EVENT_Treasure_total_reward", "LC_EVENT_Treasure_daily_reward"},
          "LC_EVENT_Treasure_rank",
          cup,
          true,
          false};
}
constexpr PairedRanks kAll[] = {
    Chest(SOLO_EVENT_HALIDOM_CHEST_TOTAL_PAY, SOLO_EVENT_HALIDOM_CHEST_TOTAL_PAY_DAILY, "Halidom_Box_2_1.png"),
    Chest(SOLO_EVENT_HALIDOM_3_CHEST_TOTAL_PAY, SOLO_EVENT_HALIDOM_3_CHEST_TOTAL_PAY_DAILY, "Halidom_Box_3_1.png"),
    Chest(SOLO_EVENT_HALIDOM_4_CHEST_TOTAL_PAY, SOLO_EVENT_HALIDOM_4_CHEST_TOTAL_PAY_DAILY, "Halidom_Box_4_1.png"),
    {{{{SOLO_EVENT_DRAGON, "LC_ALLIANCE_rank_person_1"},
       {ALLIANCE_EVENT_DRAGON_ALLIANCE_SCORE_RANK, "LC_ALLIANCE_rank_league_5"}}},
     {"LC_COMMON_Bonus", "LC_COMMON_Bonus"},
     "LC_ARENA_A_rank",
     "Halidom_Box_2_1.png",
     false,
     true,
     true}};

struct State {
  std::set<int> m_received;                          // types whose ranks were received since the last PairedRanks_Ask
  int m_shown = SOLO_EVENT_HALIDOM_CHEST_TOTAL_PAY;  // type of the ranks that were opened or received last
} state;

// True for the second tab of a pair that ranks alliances. In `kAll` this applies to the dragon war
// alone, so its first tab still lists players.
bool AreAlliances(int type) { return PairedRanks_Of(type).alliances && PairedRanks_Of(type).ranks.PlaceOf(type) == 1; }

// The alliance scores of the dragon war have their own request, after which the page opens here.
// The other types use the general rank request, and nothing is sent if no such event is present.
void Ask(int type) {
  if (type == ALLIANCE_EVENT_DRAGON_ALLIANCE_SCORE_RANK)
    return Event_Ask(type, {AskDragonScores}, [type] { PairedRanks_Open(type); });
  if (Event_HasEventByType(type)) Event_RankOpen(type, Event_GetIDByType(type));
}
// Switching back to a tab sends no second request, until PairedRanks_Ask empties `m_received`.
void Choose(int type) { state.m_received.contains(type) ? PairedRanks_Open(type) : Ask(type); }

// ---- Ranks

void ShowOwn(const EventPage& page, const protocol::ProEventRankListInfo& ranks) {
  // A rank of 0 or less means that the player or alliance isn't ranked. Then "Outside" replaces
  // the panel "Mine", which isn't filled.
  Show(page, "Mine", ranks.rank() > 0);
  Show(page, "Outside", ranks.rank() <= 0);
  if (ranks.rank() > 0)
    RankRow_ShowOwn(UI_GetNode(page, "Mine"), Ranks_Mine(ranks, AreAlliances(page.type)), AreAlliances(page.type));
}

void PaintRanks(const EventPage& page) {
  // The first three places stand on the podium and the list continues up to place 100, so it has
  // at most 97 rows.
  constexpr int kPodium = 3, kMost = 100;
  const PairedRanks& pair = PairedRanks_Of(page.type);
  const protocol::ProEventRankListInfo& ranks = *page.data().ranks;
  const bool alliances = AreAlliances(page.type);
  Say(page, "Title", pair.title);
  Say(page, "Rewards", "LC_COMMON_Bonus");
  Say(page, "RankTitle", "LC_ALLIANCE_rank_ranking");
  Say(page, "NameTitle", "LC_COMMON_Name1");
  Say(page, "ScoreTitle", "LC_EVENT_get_more_point_2");
  OnTouch(page, "Rewards", [type = page.type] { PairedRanks_Rewards(type); });
  PairTabs_Show(page, pair.ranks, Choose);
  Say(page, "Outside", "LC_ALLIANCE_rank_outside");
  ShowOwn(page, ranks);
  // Writes over the field "Score", so it must run after Podium_Show and RankRow_Show have filled
  // the row.
  const auto shorten = [&](const Node& row, const protocol::ProRankInfo& rank) {
    if (pair.shortScores) Write(row, "Score", Short(rank.power()));
  };
  Podium_Show(page, ranks.infos(), alliances);
  // The cups are set for all three places, even if fewer are taken. The check of the size keeps
  // `infos(i)` in range.
  for (int i = 0; i < kPodium; ++i) {
    const Node place = UI_GetNode(page, "Place" + std::to_string(i + 1));
    UI_GetImageView(place, "Cup").loadTexture(pair.cup);
    if (i < ranks.infos_size()) shorten(place, ranks.infos(i));
  }
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (int i = kPodium; i < std::min(ranks.infos_size(), kMost); ++i) {
    // The kept rows count from 1 while `i` starts at 3: the fourth place, with index 3, uses row
    // 1.
    const Layout row = Event_TreasureRank_GetCacheeItemBuIndex(i - kPodium + 1);
    RankRow_Show(row, ranks.infos(i), alliances);
    shorten(row, ranks.infos(i));
    list.pushBackCustomItem(row);
  }
}

// ---- The rewards

void ShowTimeLeft(const EventPage& page, const PairedRanks& pair) {
  const int64_t now = GetCurrServerTime();
  const EventTimes times = page.event() ? Event_Times(*page.event()) : EventTimes();
  // A daily ranking counts as running regardless of the event's times, and its countdown aims at
  // the end of the day. The others run from `opens` up to, but not including, `ends`. All these
  // moments are in milliseconds, hence the factors of 1000.
  const bool daily = pair.daily && pair.ranks.PlaceOf(page.type) == 1,
             runs = daily || (times.opens <= now && now < times.ends);
  Show(page, "Ends", runs);
  if (runs)
    UI_ShowPeriod(UI_GetNode(page, "Ends"), 0,
                  daily ? GetReaminSecondsTo24(static_cast<double>(now / 1000)).second * 1000 : times.ends,
                  "LC_EVENT_Time_Activity_End", [type = page.type] { EventPage_Refresh(type); });
}

void PaintRewards(const EventPage& page) {
  const PairedRanks& pair = PairedRanks_Of(page.type);
  const std::string_view title = pair.rewards[pair.ranks.PlaceOf(page.type)];
  const protocol::ProEventRankListInfo& ranks = *page.data().ranks;
  const auto& tiers = page.data().detail->info().rankrewards();
  Say(page, "Title", title);
  UI_HelpOnTouch(page, "Help", title, "LC_EVENT_Treasure_rank_reward_D");
  ShowTimeLeft(page, pair);
  const protocol::ProRankInfo player = Ranks_Mine({});
  Write(page, "OutsideName", FullName(player.name(), player.alliance(), player.serverid(), NameIn::List));
  ShowOwn(page, ranks);
  // The loop below pairs `steps[i]` with `tiers[i]`, so it relies on Rewards_ByRank keeping the
  // number and order of the tiers.
  const std::vector<RewardRow> steps = Rewards_ByRank(tiers);
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (int i = 0; i < tiers.size(); ++i) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    RewardRow_Show(row, steps[i]);
    Say(row, "Reached", "LC_COMMON_Bond_Tip");
    // Both limits are included: a tier from 4 to 10 is marked for the ranks 4 and 10, but not for
    // 11.
    Show(row, "Reached", tiers[i].rankd() <= ranks.rank() && ranks.rank() <= tiers[i].ranku());
  }
}
}  // namespace

// An unknown type gets the first entry instead of an error. The reference stays valid, because
// `kAll` is constant and lives as long as the program.
const PairedRanks& PairedRanks_Of(int type) {
  const auto found = std::ranges::find_if(
      kAll, [=](const PairedRanks& pair) { return pair.ranks.tabs[0].type == type || pair.ranks.tabs[1].type == type; });
  return found == std::end(kAll) ? kAll[0] : *found;
}

// Forgets the received types first, so the other tab is also requested again when it is tapped.
void PairedRanks_Ask(int type) {
  state.m_received.clear();
  Ask(type);
}
void PairedRanks_Open(int type) {
  state.m_received.insert(type);
  state.m_shown = type;
  EventPage_Open(kPage, type, PaintRanks);
}
void PairedRanks_Rewards(int type) {
  // A changed copy of AskDetail: the detail counts as present as soon as the event's data holds
  // one, and then the page opens without a request.
  EventAsk detail = AskDetail;
  detail.isHere = [type] { return bool(Event_Data(type).detail); };
  if (Event_HasEventByType(type)) Event_Ask(type, {detail}, [type] { EventPage_Open(kRewards, type, PaintRewards); });
}

// The first three entries of `kAll` are the chests in order. With `chest` 2 and `tab` 2, this
// selects `kAll[1]` and its daily event. Numbers out of range are ignored, so the dragon war can't
// be selected here.
void Event_TreasureRankCacheData(const EventRanking& ranks, int tab, int chest) {
  if (chest < 1 || chest > 3 || tab < 1 || tab > 2) return;
  state.m_shown = kAll[chest - 1].ranks.tabs[tab - 1].type;
  state.m_received.insert(state.m_shown);
  Event_Keep(state.m_shown, EVENT_RANKLIST_ACK, &EventData::ranks, ranks);
}
void Event_TreasureRankCacheData(const protocol::OneRankList& alliances, int, int) { Event_Dragon_KeepScores(alliances); }
// `tab` refers to the pair that `m_shown` belongs to, so that must be set before. The ranks are
// stored first, because PaintRanks reads them from the event's data.
void Event_TreasureRankOpen(const EventRanking& ranks, int tab) {
  if (tab < 1 || tab > 2 || !ranks) return;
  const int type = PairedRanks_Of(state.m_shown).ranks.tabs[tab - 1].type;
  Event_EditData(type).ranks = ranks;
  PairedRanks_Open(type);
}
void Event_TreasureRankRewardOpen() { PairedRanks_Rewards(state.m_shown); }
void Event_DragonTreasureRankOpen(const EventRanking& players, int tab) {
  if (!UI_HasPageLayer(kPage)) return;
  // Selects the dragon pair, in which the next call looks up `tab`.
  state.m_shown = SOLO_EVENT_DRAGON;
  Event_TreasureRankOpen(players, tab);
}
// The second tab lists alliances, so for it `players` is ignored. The scores are kept even if the
// page is closed.
void Event_DragonTreasureRankOpen(const EventRanking& players, int tab, const protocol::OneRankList& alliances) {
  if (tab != 2) return Event_DragonTreasureRankOpen(players, tab);
  Event_Dragon_KeepScores(alliances);
  if (UI_HasPageLayer(kPage)) PairedRanks_Open(ALLIANCE_EVENT_DRAGON_ALLIANCE_SCORE_RANK);
}
void Event_DragonTreasureRankRewardOpen() { Event_TreasureRankRewardOpen(); }

Layout Event_TreasureRank_GetCacheeItemBuIndex(int place) {
  return place < 1 || !UI_HasPageLayer(kPage) ? Layout() : rows.Same(place);
}
void Event_TreasureRank_PerClear() { rows.Clear(); }

MODULE(Events, PairedRanks) {
  state = {};
  rows.Clear();
  Logout_OnCleanUp(LogoutPlace::Event_TreasureRank, Event_TreasureRank_PerClear);
}
