// Opens the rankings of several events with 1,000 players each.
#include "event/Ranks.h"
#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "Limits.h"
#include "UISystem/UI.h"
#include "core/Host.h"
#include "core/Module.h"
#include "event/EventPage.h"
#include "event/ranks/ServerWar.h"
#include "event/topbattle/TopWarRanks.h"
#include "gamestate/DataFiles.h"
#include "host/AccountData.h"
#include "host/Network.h"
#include "host/Screen.h"
#include "protobuf/event.pb.h"

namespace {
// Server 12 is the home server in every benchmark here. The top battle and the server war must
// also list it, so that the player's own server takes part.
constexpr int kRows = 1000, kHome = 12, kTemple = 2;

// Serializes the message and delivers it under its command number, so the game's own handlers
// parse and store it.
void Deliver(int command, const google::protobuf::MessageLite& message) {
  zgame::ClientSinkCallbackMgr::GetInstance().Deliver(command, message.SerializeAsString());
}

// Fills one ranking with ranks 1 to 1,000 and no duplicate users: rank 1 is user 101 and rank
// 1,000 is user 1100.
RankInfos Players() {
  RankInfos players;
  for (int i = 1; i <= kRows; ++i) {
    protocol::ProRankInfo& player = *players.Add();
    player.set_rank(i);
    player.set_userid(i + 100);
    player.set_name("Player " + std::to_string(i));
    player.set_alliance("ABC");
    // Spreads the players over servers 1 to 20. Player 11 gets server 12, the home server, and
    // player 20 gets server 1.
    player.set_serverid(1 + i % 20);
    player.set_icon(1 + i % 8);
    player.set_godid(1 + i % 4);
    // Power falls as the rank number grows, from 1,000,000,000 for rank 1 to 1,000,000 for rank
    // 1,000, so the powers agree with the ranks.
    player.set_power(1'000'000'000 / i);
    player.set_time(i * 60'000);
  }
  return players;
}

// Sets up a new game in which the given events are running. The data files and the home server are
// in place before the event list arrives.
void StartEvents(std::initializer_list<int> types) {
  FreshGame();
  LoadDataFiles();
  GetAccountData().SetHomeServerID(kHome);
  protocol::EventListInfo list;
  for (const int type : types) {
    protocol::SimpleEventInfo& event = *list.add_events();
    event.set_type(type);
    // The size already counts the event just added, so the IDs start at 1.
    event.set_id(list.events_size());
    event.set_begintime(GetCurrServerTime());
    event.set_lasttime(3'600'000);
  }
  Deliver(EVENT_LIST_NTF, list);
}

// Opens a ranking that has already been received, so that no waiting time is measured.
void Open(benchmark::State& state, std::string_view page, const char* listName, const std::function<void()>& open) {
  open();
  // An almost empty page would look very fast, so fewer than 90 items end the program. The bound
  // is far below 1,000, so the list needn't hold an item for each player.
  if (UI_GetListView(UI_GetPageLayerByName(page), listName).getItemsCount() < 90) std::abort();
  for (auto _ : state) {
    // Closing belongs to the measured time, because each round needs a closed page to open.
    UI_ClosePageLayerByName(page);
    open();
  }
}

void OpenOf(benchmark::State& state, int type, std::string_view page) {
  StartEvents({type});
  protocol::ProEventRankListInfo ranks;
  ranks.set_eventtype(type);
  *ranks.mutable_infos() = Players();
  // Puts the ranks straight into the event's data, without a message. This must happen before the
  // page opens.
  Event_EditData(type).ranks = Held<protocol::ProEventRankListInfo>(ranks);
  Open(state, page, "List", [=] { Event_KindOf(type).showRanks(type); });
}

void EventRanks(benchmark::State& state) { OpenOf(state, SOLO_EVENT_BUILDING, "UI/Event_rank"); }
BENCHMARK(EventRanks)->Unit(benchmark::kMillisecond);
const Limit anyEvent{"Opening 1,000 ranks of an event, in milliseconds", "EventRanks", "", 5};

void ChestRanks(benchmark::State& state) { OpenOf(state, SOLO_EVENT_HALIDOM_CHEST_TOTAL_PAY, "UI/Event_Treasure_Rank"); }
BENCHMARK(ChestRanks)->Unit(benchmark::kMillisecond);
const Limit chests{"Opening 1,000 ranks of a chest event, in milliseconds", "ChestRanks", "", 5};

void DragonRanks(benchmark::State& state) {
  OpenOf(state, ALLIANCE_EVENT_DRAGON_ALLIANCE_REACH_RANK, "UI/Event_Dragon_Award");
}
BENCHMARK(DragonRanks)->Unit(benchmark::kMillisecond);
const Limit dragon{"Opening 1,000 ranks of the dragon war, in milliseconds", "DragonRanks", "", 5};

void TopBattleRanks(benchmark::State& state) {
  constexpr int kType = SERVER_EVENT_TOP_BATTLE_TEMPLE;
  StartEvents({kType});
  protocol::ProEventDetailInfo detail;
  detail.mutable_info()->set_type(kType);
  protocol::EventTopBattleTemple& temple = *detail.mutable_info()->mutable_topbattletempleinfo()->add_info();
  temple.set_templeid(kTemple);
  temple.add_serverlist(kHome);
  // The fight began two units before the current server time and ended one unit before it, so it
  // is already over when the page reads the times.
  temple.set_fightbeginms(GetCurrServerTime() - 2);
  temple.set_fightendms(GetCurrServerTime() - 1);
  Deliver(GET_EVENT_DETAIL_ACK, detail);
  EventPage_Open(kType);
  Event_TheTopWar_RankReq(detail.info(), kHome);
  protocol::ProEventRankListInfo ranks;
  *ranks.mutable_infos() = Players();
  // Sends the same players as two rankings, one for each event type. The cast to int gives both
  // elements one type, which a braced list in a loop needs.
  for (const int type : {kType, int{SOLO_EVENT_DEAD_TROOPS}}) {
    ranks.set_eventtype(type);
    Deliver(EVENT_RANKLIST_ACK, ranks);
  }
  Open(state, "UI/Event_Peakwar_Rank", "First", Event_TheTopWar_RankOpen);
}
BENCHMARK(TopBattleRanks)->Unit(benchmark::kMillisecond);
const Limit topBattle{"Opening 1,000 ranks of the top battle, in milliseconds", "TopBattleRanks", "", 5};

void ServerWarRanks(benchmark::State& state) {
  StartEvents({SERVER_EVENT_ZVZ});
  protocol::ProEventDetailInfo detail;
  detail.mutable_info()->set_type(SERVER_EVENT_ZVZ);
  detail.mutable_info()->add_zvzgsinfo()->set_serverid(kHome);
  Deliver(GET_EVENT_DETAIL_ACK, detail);
  EventPage_Open(SERVER_EVENT_ZVZ);
  // The "Lords" tap comes before the ranking is delivered. If the node can't be tapped, the
  // program stops instead of measuring the wrong page.
  if (!zgame::Screen_Tap(UI_GetNode(UI_GetPageLayerByName("UI/Event_ZoneVSZoneNew"), "Lords"))) std::abort();
  protocol::ZVZServerRankAck lords;
  *lords.mutable_rank() = Players();
  Deliver(EVENT_KVK_SERVER_RANK_ACK, lords);
  Open(state, "UI/Event_ZoneVSZonePersonalRank", "List", Event_KVKScoreRewardOpen);
}
BENCHMARK(ServerWarRanks)->Unit(benchmark::kMillisecond);
const Limit serverWar{"Opening 1,000 ranks of a kingdom war, in milliseconds", "ServerWarRanks", "", 5};
}  // namespace
