/*
 * Draws two pages for a race to deal the dragon a certain damage: the ranking and its rewards,
 * each with a tab for alliances and one for players. Choosing a tab goes through RequestAndOpen,
 * which opens the page at once if its data is there and otherwise sends requests and opens it from
 * their callback. OpenRanks remembers the type of the ranking shown last, which the damage total
 * and the rewards button read again. The painters use the ranks and the detail unchecked, so both
 * must be loaded before a page is painted.
 */
#include "event/ranks/DragonSpeed.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "core/Module.h"
#include "event/Ranks.h"
#include "event/Rewards.h"
#include "event/ranks/Dragon.h"
#include "event/ranks/PairedEvents.h"
#include "protobuf/event.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_Dragon_Award", kRewards[] = "UI/Event_Peakwar_Rank";
constexpr int kAlliances = ALLIANCE_EVENT_DRAGON_ALLIANCE_REACH_RANK, kPlayers = SOLO_EVENT_DRAGON_PERSONAL_REACH_RANK;
constexpr EventPair kRaces{{{kAlliances, "LC_ALLIANCE_rank_league_5"}, {kPlayers, "LC_ALLIANCE_rank_person_1"}}};
constexpr EventPair kRewardTabs{{{kAlliances, "LC_ALLIANCE_rank_league_5"}, {kPlayers, "LC_EVENT_KVK_button"}}};

struct State {
  int m_shown = kAlliances;
} state;

// Returns when the damage was reached, such as "03:25:45". Days are left out.
std::string TimeOf(const protocol::ProRankInfo& rank) {
  const std::string time = GetFormatTimeString(rank.time() / 1000);
  // Without a 'd' in the text, find returns npos, and npos + 1 wraps around to 0, so the whole
  // text is kept. "2d03:25:45" would become "03:25:45".
  return time.substr(time.find('d') + 1);
}

void PaintRanks(const EventPage& page);
void PaintRewards(const EventPage& page);
void OpenRanks(int type) {
  // Set before the page opens, because PaintRanks writes Event_DragonSpeedPower(), which looks up
  // the ranks of this type.
  state.m_shown = type;
  EventPage_Open(kPage, type, PaintRanks);
}
// Leaves m_shown alone, so changing tabs among the rewards doesn't change which ranking the damage
// total belongs to.
void OpenRewards(int type) { EventPage_Open(kRewards, type, PaintRewards); }

// Opens a page after requesting what is missing. The rewards for players are in their ranking, those for alliances in the
// event's detail.
void RequestAndOpen(int type, void (*open)(int type)) {
  const EventData& data = Event_Data(type);
  if (data.ranks && (data.detail || type == kPlayers)) return open(type);
  // Data that is already there is shown even if the event is no longer listed. Without data, such
  // an event does nothing.
  if (!Event_HasEventByType(type)) return;
  if (type == kAlliances) return Event_Ask(type, {AskDetail, AskDragonRace}, [=] { open(type); });
  Event_AskRanks(type, Event_GetIDByType(type), 0, [=] { open(type); });
}
void ChooseRanks(int type) { RequestAndOpen(type, OpenRanks); }
void ChooseRewards(int type) { RequestAndOpen(type, OpenRewards); }

void PaintRanks(const EventPage& page) {
  const bool alliances = page.type == kAlliances;
  const auto& ranks = page.data().ranks->infos();
  Say(page, "Title", "LC_COMMON_AllianceSpeed");
  Say(page, "Rewards", "LC_EVENT_EVENT_Monster_siege_8");
  OnTouch(page, "Rewards", Event_DragonSpeedRankReward);
  PairTabs_Show(page, kRaces, ChooseRanks);
  Say(page, "RankTitle", "LC_EVENT_rank");
  Say(page, "TimeTitle", "LC_COMMON_Time");
  Say(page, "NameTitle", alliances ? "LC_ALLIANCE_guild_guild_name" : "LC_EVENT_Event_History_Ranking_4");
  Say(page, "DealtTitle", "LC_EVENT_GVE_Result_Title1");
  Write(page, "Dealt", std::to_string(Event_DragonSpeedPower()));
  Say(page, "LeastTitle", "LC_COMMON_Dragon_min_consumption");
  Write(page, "Least", std::to_string(EventGetDragonBattleLostLimitAttack(page.type)));
  const ListView list = UI_GetListView(page, "List");
  list.removeAllItems();
  for (const protocol::ProRankInfo& rank : ranks) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    RankRow_Show(row, rank, alliances);
    Write(row, "Score", TimeOf(rank));
  }
  Say(page, "Empty", "LC_EVENT_KVK_Kingdom_Ranking_D");
  Show(page, "Empty", ranks.empty());
}

void PaintRewards(const EventPage& page) {
  const EventData& data = page.data();
  Say(page, "Title", "LC_COMMON_AllianceSpeed");
  PairTabs_Show(page, kRewardTabs, ChooseRewards);
  const ListView list = UI_GetListView(page, "First");
  list.removeAllItems();
  const auto& rewards = page.type == kAlliances ? data.detail->info().rankrewards() : data.ranks->rankrewards();
  for (const RewardRow& step : Rewards_ByRank(rewards, "LC_EVENT_rank", kWithNumber))
    RewardRow_Show(UI_AddRow(list, UI_GetNode(page, "Step")), step);
}
}  // namespace

int64_t EventGetDragonBattleLostLimitAttack(int eventType) {
  // The constant counts in units of 10,000, so the usual value means 80,000 * 10,000 = 800,000,000
  // damage. The product is made in 64 bits because 300,000 units would already exceed an int.
  constexpr int kUsual = 80'000;
  constexpr int64_t kUnit = 10'000;
  const std::string_view name = eventType == kAlliances ? "Dragon_Damage_AllianceThreshold"
                                : eventType == kPlayers ? "Dragon_Damage_PersonThreshold"
                                                        : "";
  return GetConstInt(name, kUsual) * kUnit;
}

void Event_EventDragonSpeedRankOpen() {
  // This makes RequestAndOpen ask again once the tab for players is chosen. The ranks of the
  // alliances are kept, so the page opens at once if their detail is there too.
  Event_EditData(kPlayers).ranks = {};  // may be out of date
  ChooseRanks(kAlliances);
}
int64_t Event_DragonSpeedPower() { return Event_Data(state.m_shown).ranks->points(); }

void Event_DragonSpeedRankReward() { ChooseRewards(state.m_shown); }

MODULE(Events, DragonSpeed) {
  state = {};
  // The requests match what RequestAndOpen checks: ranks and detail for alliances, the ranking
  // alone for players.
  Event_Is({kAlliances}, {.asks = {AskDetail, AskDragonRace}, .open = OpenRanks, .showRanks = OpenRanks});
  Event_Is({kPlayers}, {.asks = {AskRanking}, .open = OpenRanks, .showRanks = OpenRanks});
}
