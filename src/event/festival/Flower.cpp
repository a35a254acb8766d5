#include "event/festival/Flower.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Tips.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/Quests.h"
#include "event/festival/FlowerPages.h"
#include "host/AccountData.h"
#include "protobuf/event.pb.h"

using protocol::FlowerInfo;
using protocol::ProRankInfo;

std::vector<int> g_flowerTitleTab;

namespace {
constexpr int kType = SOLO_EVENT_FLOWER;
enum { kPlayers = 1, kGivers = 3 };  // kinds of a request

struct State {
  Held<FlowerInfo> m_champions;
  std::vector<ProRankInfo> m_players;
  ProRankInfo m_receiver;  // whose givers were asked for: the answer doesn't name him
  Wanted m_results, m_givers;
} state;

void Ask(int type, int64_t userID) {
  protocol::FlowerInfoReq request;
  request.set_type(type);
  request.set_userid(userID ? userID : GetAccountData().GetPlayerUserID());
  Packet_Full(FLOWER_INFO_REQ, request);
}
}  // namespace

const FlowerInfo& Flower_Champions() { return *state.m_champions; }
const std::vector<ProRankInfo>& Flower_Players() { return state.m_players; }

bool EventFlower_CanTran() { return !g_flowerTitleTab.empty(); }
bool EventFlower_IsFlower(int itemID) { return TableFind(g_flowerItemIDs, itemID); }

void EventFlower_ReqList(int type, int64_t userID) {
  WaitingConnnect_Start();
  Ask(type, userID);
}
void Flower_AskGivers(const ProRankInfo& receiver) {
  state.m_receiver = receiver;
  state.m_givers.Ask();
  EventFlower_ReqList(kGivers, receiver.userid());
}

void EventFlower_Go() {
  if (!Event_HasEventByType(kType)) {
    state.m_results.Ask();
    return EventFlower_ReqList(kPlayers);
  }
  if (!Event_IsEventOpened(kType)) return Tip("LC_ALERT_playgame_not_open");
  Event_GotoByType(kType);
}

void EventFlower_FLOWER_INFO_ACK(Held<FlowerInfo> flowers) {
  if (flowers->type() == kGivers) {
    WaitingConnnect_End();
    if (state.m_givers.Take()) EventFlower_Rank(state.m_receiver, flowers->ranklist());
    return;
  }
  if (flowers->type() == kPlayers) {
    state.m_players.assign(flowers->ranklist().begin(), flowers->ranklist().end());
    state.m_players.insert(state.m_players.end(), flowers->recomendlist().begin(), flowers->recomendlist().end());
  }
  state.m_champions = flowers;
  Event_Came(kType, FLOWER_INFO_ACK);
  if (!state.m_results.Take()) return;
  WaitingConnnect_End();
  EventFlower_AwardPage();
}

void EventFlower_Open() {
  if (Event_Data(kType).detail) EventPage_Open(kType);
}
void EventFlower_Refresh() { EventPage_Refresh(kType); }

MODULE(Events, EventFlower) {
  state = {};
  g_flowerTitleTab.clear();
  const EventAsk players{FLOWER_INFO_REQ, FLOWER_INFO_ACK, [](int) { Ask(kPlayers, 0); }};
  Event_Is({kType}, {.asks = {Later(players), Later(AskQuests), AskDetail},
                     .page = "UI/Flower_event",
                     .paint = Flower_Paint,
                     .showRanks =
                         [](int type) {
                           Ranks_Open({.title = GetGameTextChar("LC_EVENT_Flower_Rank_title_13"),
                                       .ranks = Event_Data(type).ranks->infos()});
                         },
                     .hasReward = Quest_CanClaim});
  HANDLE(FLOWER_INFO_ACK, EventFlower_FLOWER_INFO_ACK);
}
