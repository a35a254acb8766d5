/*
 * Collects a ranking by conquest and one by losses and shows them as two tabs, or shows the
 * rewards for both in the same page layout. Each arriving part goes through a setter, which stores
 * it in `state` and then calls a check that opens the page once both parts are there. A request
 * therefore first drops the old parts it is going to wait for. Painting a tab records its number,
 * so that the next opening can return to it.
 */
#include "event/topbattle/TopWarRanks.h"

#include "Enum/EventType.h"
#include "UISystem/ItemInfo.h"
#include "UISystem/Tips.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/EventTabs.h"
#include "event/Ranks.h"
#include "event/Rewards.h"
#include "event/topbattle/SignUp.h"
#include "event/topbattle/TopWar.h"
#include "protobuf/event.pb.h"

namespace {
constexpr char kPage[] = "UI/Event_Peakwar_Rank";

// The data of the page. It shows either rankings or rewards, and remembers for each of them which tab was chosen last.
struct State {
  // `m_type` is also the key under which the page is opened and refreshed, for rankings as well as
  // rewards.
  int m_type = 0, m_server = 0;  // the event type and the kingdom of the requested rankings
  TopWarRanking m_conquest, m_losses;
  Held<protocol::EventInfo> m_event;
  TopWarRanking m_lossRewards;
  int m_rankTab = 1, m_rewardTab = 1;
} state;

// `tab` is a copy for a reason: painting the first tab while the page opens sets the remembered
// number to 1. If 2 was remembered, the copy still says 2, and choosing that tab stores 2 again.
// If the layer exists already, it may show the second tab or the other kind of content, so even
// tab 1 is chosen explicitly.
void OpenOn(int tab, EventPaint paint) {
  const bool showsFirst = tab == 1 && !UI_HasPageLayer(kPage);  // a new page opens on its first tab anyway
  EventPage_Open(kPage, state.m_type, paint);
  if (!showsFirst) EventTabs_Choose(UI_GetPageLayerByName(kPage), state.m_type, tab);
}

std::string_view ConquestCaption() {
  return state.m_type == SERVER_EVENT_TOP_BATTLE_FINAL_TEMPLE ? "LC_TopBattlefield_Godlord_rank_conquertime"
                                                              : "LC_TopBattlefield_rank_conquertime";
}

// ---- Rankings

void FillRanks(const EventPage& page, std::string_view listName, const TopWarRanking& ranking, bool conquest) {
  const ListView list = UI_GetListView(page, listName);
  list.removeAllItems();
  const Layout head = UI_AddRow(list, UI_GetNode(page, "Head"));
  Say(head, "RankTitle", "LC_EVENT_rank");
  Say(head, "NameTitle", "LC_TopBattlefield_history_table_tittle1");
  Say(head, "ScoreTitle", conquest ? "LC_COMMON_troop_Occupy" : "LC_EVENT_get_more_point_2");
  // Until the war for the temple in the middle has ended, the list has only its heading, and the
  // "Empty" text is shown even if ranks have arrived.
  const bool ended = Event_TheTopWar_IsCurViewTopWarEnded();
  Say(page, "Empty", "LC_TopBattlefield_warlord_event_text_2");
  Show(page, "Empty", !ended || ranking->infos().empty());
  if (!ended) return;
  for (const protocol::ProRankInfo& rank : ranking->infos()) {
    const Layout row = UI_AddRow(list, UI_GetNode(page, "Row"));
    RankRow_Show(row, rank);
    // An entry without a player has no user ID and must not react to touches.
    row.setTouchEnabled(rank.userid() > 0);
    Write(row, "Name", rank.name());
    // In the conquest ranking, `power` carries the time the temple was held. The division drops
    // the remainder: 95400 is passed on as 95.
    if (conquest) Write(row, "Score", GetFormatTimeString(rank.power() / 1000));
  }
}

void PaintConquest(const EventPage& page) {
  // Recorded while painting, so a tab that the player chooses by touch is remembered as well.
  state.m_rankTab = 1;
  FillRanks(page, "First", state.m_conquest, true);
}
void PaintLosses(const EventPage& page) {
  state.m_rankTab = 2;
  FillRanks(page, "Second", state.m_losses, false);
}
void PaintRanks(const EventPage& page) {
  Write(page, "Title", TopWar_Name(Event_TheTopWar_CurrViewTempleID()));
  EventTabs_Show(page,
                 {{ConquestCaption(), "First", PaintConquest}, {"LC_TopBattlefield_rank_troopdie", "Second", PaintLosses}});
}

// ---- Rewards

void FillRewards(const EventPage& page, std::string_view listName, const RankRewards& rewards) {
  const ListView list = UI_GetListView(page, listName);
  list.removeAllItems();
  // The first row compares what the player has lost with the minimum for this event type. The
  // reward steps follow below it.
  const Layout own = UI_AddRow(list, UI_GetNode(page, "Losses"));
  Say(own, "LostTitle", "LC_TopBattlefield_now_consumption");
  Write(own, "Lost", std::to_string(EventGetTopBattleLostPower()));
  Say(own, "LeastTitle", "LC_TopBattlefield_min_consumption");
  Write(own, "Least", std::to_string(EventGetTopBattleLostLimitPower(state.m_type)));
  for (const RewardRow& step : Rewards_ByRank(rewards, "LC_EVENT_rank", kWithNumber))
    RewardRow_Show(UI_AddRow(list, UI_GetNode(page, "Step")), step);
  // The rankings use the same page and may have left this text visible.
  Show(page, "Empty", false);
}

void PaintConquestRewards(const EventPage& page) {
  state.m_rewardTab = 1;
  // These rewards come with the event itself. Only those for losses, in the other tab, have to be
  // requested.
  FillRewards(page, "First", state.m_event->rankrewards());
}
void PaintLossRewards(const EventPage& page) {
  state.m_rewardTab = 2;
  FillRewards(page, "Second", state.m_lossRewards->rankrewards());
}
void PaintRewards(const EventPage& page) {
  Say(page, "Title", "LC_EVENT_EVENT_Monster_siege_8");
  EventTabs_Show(page, {{ConquestCaption(), "First", PaintConquestRewards},
                        {"LC_TopBattlefield_rank_troopdie", "Second", PaintLossRewards}});
}

void AskLosses(void (*take)(const TopWarRanking& losses)) {
  // `take` decides whether the answer counts as a ranking or as the source of rewards, as both
  // requests end with this one.
  Event_AskRanks(SOLO_EVENT_DEAD_TROOPS, 0, state.m_server, [=] { take(Event_Data(SOLO_EVENT_DEAD_TROOPS).ranks); });
}
}  // namespace

void Event_TheTopWar_RankReq(const protocol::EventInfo& event, int server) {
  // Cleared even if the event turns out to be gone, so an old ranking can't be combined with a new
  // one.
  state.m_conquest = state.m_losses = {};
  if (!Event_HasEventByType(event.type())) return Tip("LC_ALERT_bad_event_id");
  state.m_type = event.type();
  state.m_server = server;
  // The losses are requested only after the conquest ranking has arrived. The lambda keeps its own
  // copy of the type, because another request may change `state.m_type` in the meantime.
  Event_AskRanks(event.type(), Event_GetIDByType(event.type()), server, [type = event.type()] {
    Event_TheTopWar_SetRankData1(Event_Data(type).ranks);
    AskLosses(Event_TheTopWar_SetRankData2);
  });
}
void Event_TheTopWar_SetRankData1(const TopWarRanking& conquest) {
  state.m_conquest = conquest;
  Event_TheTopWar_RankOpenSure();
}
void Event_TheTopWar_SetRankData2(const TopWarRanking& losses) {
  state.m_losses = losses;
  Event_TheTopWar_RankOpenSure();
}
void Event_TheTopWar_RankOpenSure() {
  // The temple ID is 0 once the page of the war is closed, so a late answer doesn't open the
  // rankings then.
  if (state.m_conquest && state.m_losses && Event_TheTopWar_CurrViewTempleID()) Event_TheTopWar_RankOpen();
}
void Event_TheTopWar_RankOpen() { OpenOn(state.m_rankTab, PaintRanks); }
void Event_TheTopWar_RankRefresh() { EventPage_Refresh(state.m_type); }

void Event_TheTopWar_RankRewardReq(const protocol::EventInfo& event, int server) {
  state.m_type = event.type();
  state.m_server = server;
  // Must happen before Event_TheTopWar_SetRankReward1, which runs the check at once. With old
  // losses still stored, the page would open immediately with the rewards of an earlier request.
  state.m_lossRewards = {};
  Event_TheTopWar_SetRankReward1(event);
  AskLosses(Event_TheTopWar_SetRankReward2);
}
void Event_TheTopWar_SetRankReward1(const protocol::EventInfo& event) {
  state.m_event = Held<protocol::EventInfo>(event);
  Event_TheTopWar_RankRewardSure();
}
void Event_TheTopWar_SetRankReward2(const TopWarRanking& losses) {
  state.m_lossRewards = losses;
  Event_TheTopWar_RankRewardSure();
}
void Event_TheTopWar_RankRewardSure() {
  if (state.m_event && state.m_lossRewards) Event_TheTopWar_RankReward();
}
void Event_TheTopWar_RankReward() { OpenOn(state.m_rewardTab, PaintRewards); }
void Event_TheTopWar_RankRewardRefresh() { EventPage_Refresh(state.m_type); }

void Event_TheTopWar_ShowItemInfo(const Node& touched) { Util_ShowItemInfo(touched, {}, true, kInfoPlain); }

// The remembered tabs are reset too, so both kinds of content start on their first tab again.
MODULE(Events, TopWarRanks) { state = {}; }
