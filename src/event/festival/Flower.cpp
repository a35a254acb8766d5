/*
 * Keeps what the server tells about the flower event and decides which page a response opens.
 * EventFlower_ReqList sends the request and remembers who asked for what.
 * EventFlower_FLOWER_INFO_ACK then sorts the responses: givers go straight to a ranking, while the
 * others update the stored champions. The pages read the stored data through Flower_Champions and
 * Flower_Players.
 */
#include "event/festival/Flower.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Tips.h"
#include "core/Host.h"
#include "core/Module.h"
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

struct State {
  Held<FlowerInfo> m_champions;
  std::vector<ProRankInfo> m_players;
  ProRankInfo m_receiver;  // the player whose givers were requested last; the response doesn't contain the name
  Wanted m_openRequest, m_giversRequest;
} state;

protocol::FlowerInfoReq FlowerRequest(int type, int64_t userID = 0) {
  protocol::FlowerInfoReq request;
  request.set_type(type);
  // 0 stands for the player himself.
  request.set_userid(userID ? userID : GetAccountData().GetPlayerUserID());
  return request;
}

// Returns a player's entry in the list of players. It is empty if the player isn't there.
ProRankInfo PlayerOf(int64_t userID) {
  const auto player = std::ranges::find(state.m_players, userID, &ProRankInfo::userid);
  return player == state.m_players.end() ? ProRankInfo() : *player;
}
}  // namespace

const FlowerInfo& Flower_Champions() { return *state.m_champions; }
const std::vector<ProRankInfo>& Flower_Players() { return state.m_players; }

bool EventFlower_CanTran() { return !g_flowerTitleTab.empty(); }
bool EventFlower_IsFlower(int itemID) { return TableFind(g_flowerItemIDs, itemID); }

void EventFlower_ReqList(int type, int64_t userID) {
  // Looked up now, because the ranking that opens with the response takes its title from this
  // entry.
  if (type == kFlowerGivers) state.m_receiver = PlayerOf(userID);
  Request(FLOWER_INFO_REQ, FlowerRequest(type, userID), type == kFlowerGivers ? state.m_giversRequest : state.m_openRequest);
}

void EventFlower_Go() {
  // If the event isn't listed, the response to this request opens the results page.
  if (!Event_HasEventByType(kType)) return EventFlower_ReqList(kFlowerPlayers);
  if (!Event_IsEventOpened(kType)) return Tip("LC_ALERT_playgame_not_open");
  Event_GotoByType(kType);
}

void EventFlower_FLOWER_INFO_ACK(Held<FlowerInfo> flowers) {
  if (flowers->type() == kFlowerGivers) {
    // Givers are shown only if they were requested, and they leave the stored champions and
    // players untouched.
    if (Answered(state.m_giversRequest)) EventFlower_Rank(state.m_receiver, flowers->ranklist());
    return;
  }
  if (flowers->type() == kFlowerPlayers) {
    // Ranked players come first and recommended ones after them. The pages number the rows in this
    // order.
    state.m_players.assign(flowers->ranklist().begin(), flowers->ranklist().end());
    state.m_players.insert(state.m_players.end(), flowers->recomendlist().begin(), flowers->recomendlist().end());
  }
  state.m_champions = flowers;
  Event_Came(kType, FLOWER_INFO_ACK);
  // The event's own request brings the same message, so the results open only after EventFlower_Go
  // has asked and while the event isn't listed.
  if (Answered(state.m_openRequest) && !Event_HasEventByType(kType)) EventFlower_AwardPage();
}

void EventFlower_Open() {
  // Painting the players reads `detail` without a check, so the page must not open before it has
  // arrived.
  if (Event_Data(kType).detail) EventPage_Open(kType);
}
void EventFlower_Refresh() { EventPage_Refresh(kType); }

MODULE(Events, EventFlower) {
  state = {};
  g_flowerTitleTab.clear();
  // Ignores the event type it is given and asks for the player list with the player's own ID.
  const EventAsk players = AskFor(FLOWER_INFO_REQ, FLOWER_INFO_ACK, [](int) { return FlowerRequest(kFlowerPlayers); });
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
