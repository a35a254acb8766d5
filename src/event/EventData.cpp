#include "event/EventData.h"

#include <algorithm>
#include <list>
#include <map>
#include <unordered_map>

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "UISystem/Changed.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Waiting.h"
#include "event/Event.h"
#include "event/EventCentre.h"
#include "event/EventPage.h"
#include "event/Rewards.h"
#include "event/SimpleDesc.h"
#include "outside/Arena.h"
#include "outside/ClimbTower.h"
#include "protobuf/draw3.pb.h"
#include "protobuf/event.pb.h"
#include "protobuf/event3.pb.h"
#include "protobuf/shop2.pb.h"
#include "store/EventPacks.h"

namespace {
// An action that waits for the missing responses: pairs of a command and the event type or pack list that it is about.
struct PendingAction {
  std::vector<std::pair<int, int>> missing;
  Action then;
  Wanted wanted{};
};

struct State {
  std::unordered_map<int, EventData> m_data;
  std::list<PendingAction> m_pending;            // a list, because a pending response must not move in memory
  std::map<int, std::vector<EventAsk>> m_asked;  // requests that were sent, by event type; Event_AskAgain repeats them
} state;

bool IsSame(const EventAsk& one, const EventAsk& other) { return one.answer == other.answer && one.about == other.about; }

void RememberRequests(int type, const std::vector<EventAsk>& asks) {
  std::vector<EventAsk>& asked = state.m_asked[type];
  for (const EventAsk& ask : asks) {
    std::erase_if(asked, [&](const EventAsk& before) { return IsSame(before, ask); });
    asked.push_back(ask);
  }
}

void Send(int type, std::vector<EventAsk> asks, Action then, bool covers) {
  RememberRequests(type, asks);
  std::erase_if(asks, [](const EventAsk& ask) { return ask.isHere && ask.isHere(); });
  const bool waits = !std::ranges::all_of(asks, &EventAsk::later);
  if (waits) {
    PendingAction& pending = state.m_pending.emplace_back(PendingAction{{}, then});
    for (const EventAsk& ask : asks) {
      if (ask.later) continue;
      pending.missing.emplace_back(ask.answer, ask.about ? ask.about : type);
      Await(ask.request, pending.wanted, covers);
    }
  }
  for (const EventAsk& ask : asks) ask.send(type);
  if (!waits) then();
}

// Runs the actions for which this was the last missing response. They run after the loop, because they may send new
// requests.
void RunAnswered(int answer, int about) {
  std::vector<Action> due;
  for (auto pending = state.m_pending.begin(); pending != state.m_pending.end();) {
    const bool waited = std::erase(pending->missing, std::pair(answer, about)) > 0;
    if (!waited || !pending->missing.empty()) {
      ++pending;
      continue;
    }
    if (Answered(pending->wanted)) due.push_back(pending->then);
    pending = state.m_pending.erase(pending);
  }
  for (const Action& then : due) then();
}

protocol::EventRankListReqInfo RanksOf(int type, int id, int server) {
  protocol::EventRankListReqInfo request;
  request.set_eventtype(type);
  request.set_eventid(id);
  if (server) request.set_reqseverid(server);
  return request;
}
}  // namespace

Held<protocol::ProEventDetailInfo> g_eventEventDetail;

const EventData& Event_Data(int type) {
  static const EventData none;
  const auto data = state.m_data.find(type);
  return data == state.m_data.end() ? none : data->second;
}
EventData& Event_EditData(int type) { return state.m_data[type]; }
std::vector<int> Event_KnownTypes() {
  std::vector<int> types;
  for (const auto& [type, data] : state.m_data) types.push_back(type);
  std::ranges::sort(types);
  return types;
}

// ---- Requests

const EventAsk AskDetail = AskFor(GET_EVENT_DETAIL_REQ, GET_EVENT_DETAIL_ACK, [](int type) {
  protocol::EventDetailReqInfo request;
  request.set_id(Event_GetIDByType(type));
  request.set_type(type);
  return request;
});
const EventAsk AskQuests = AskFor(TURNTABLE_QUEST_LIST_REQ, TURNTABLE_QUEST_LIST_NTF);
const EventAsk AskWheel = AskFor(TURNTABLE_LIST_REQ, TURNTABLE_LIST_ACK);
const EventAsk AskChests = AskFor(TURNTABLE_CHEST_REQ, TURNTABLE_CHEST_NTF);
const EventAsk AskStore = AskFor(EXCHANGE_STORE_LIST_REQ, EXCHANGE_STORE_LIST_ACK);
const EventAsk AskRanking =
    AskFor(EVENT_RANKLIST_REQ, EVENT_RANKLIST_ACK, [](int type) { return RanksOf(type, Event_GetIDByType(type), 0); });

EventAsk AskFor(int request, int answer) {
  const bool takesType = std::string_view(cmd_msgtable(request)).starts_with("SingleInt");
  return {request, answer, [=](int type) { takesType ? Packet_Number(request, type) : Packet_Cmd(request); }};
}
EventAsk AskPacks(int list) {
  return {IAP_LIST_BY_TYPE_REQ, IAP_LIST_BY_TYPE_ACK, [=](int) { Util_GetIAPListByType(list); }, {}, list};
}
EventAsk Later(EventAsk ask) {
  ask.later = true;
  return ask;
}

void Event_Ask(int type, const std::vector<EventAsk>& asks, Action then) { Send(type, asks, std::move(then), true); }
void Event_AskAgain(int type, std::vector<EventAsk> asks) {
  for (const EventAsk& before : state.m_asked[type])
    if (std::ranges::none_of(asks, [&](const EventAsk& ask) { return IsSame(ask, before); })) asks.push_back(before);
  Wanted background;  // marks these requests as ours, not those of an external page
  for (const EventAsk& ask : asks) {
    Await(ask.request, background, kQuietly);
    ask.send(type);
  }
  background.Take();
}
// At midnight, quests, stores and free draws are renewed. So this function requests the data of current events again, if any
// of it was received before. For closed events, the server would only return an error.
static void RefreshRunningEvents() {
  for (const int type : Event_KnownTypes()) {
    const EventRecord event = Event_GetSimpleEventInfo(type);
    const bool isOver = event->lasttime() > 0 && Event_Times(*event).closes <= GetCurrServerTime();
    // The responses can open the external pages of these events, see below.
    const bool opensPage = type == SOLO_EVENT_PVP_ARENA || type == SOLO_EVENT_TOWER;
    if (Event_HasEventByType(type) && !isOver && !opensPage) Event_AskAgain(type, Event_KindOf(type).asks);
  }
}
void Event_AskDetail(int type, Action then) { Send(type, {AskDetail}, std::move(then), false); }
void Event_AskRanks(int type, int id, int server, Action then) {
  const auto ranks = [=](int) { return RanksOf(type, id, server); };
  Event_Ask(type, {AskFor(EVENT_RANKLIST_REQ, EVENT_RANKLIST_ACK, ranks)}, std::move(then));
}

void Event_News(int type, int command) {
  EventPage_Refresh(type, command);
  EventCentre_Refresh(type);
  if (const auto came = Event_KindOf(type).came) came(type);
}
void Event_Came(int type, int answer) {
  Event_News(type, answer);
  RunAnswered(answer, type);
}

// ---- Responses

void Event_EventDetailAck(Held<protocol::ProEventDetailInfo> detail) {
  Answered();
  const int type = detail->info().type();
  if (g_eventEventDetail->info().type() == type) g_eventEventDetail = detail;
  Event_Keep(type, GET_EVENT_DETAIL_ACK, &EventData::detail, detail);
  // The external arena page requests the detail itself, and opens with it.
  if (type == SOLO_EVENT_PVP_ARENA && Event_HasEventByType(type)) Arena_Main_EventOpen(*Event_GetSimpleEventInfo(type));
}

// Updates the player's points and rank.
void Event_EVENT_UPDATE_NTF(const protocol::ProEventUpdate& update) {
  Held<protocol::ProEventDetailInfo>& detail = Event_EditData(update.type()).detail;
  if (detail && detail->info().id() == update.id()) {
    detail.edit().set_points(update.point());
    detail.edit().set_rank(update.rank());
  }
  EventRecord event = Event_GetSimpleEventInfo(update.type());
  if (event && event->id() == update.id()) event.edit().set_points(update.point());
  Event_News(update.type(), EVENT_UPDATE_NTF);
}

void Event_RankListAck(Held<protocol::ProEventRankListInfo> ranks) {
  Answered();
  Event_Keep(ranks->eventtype(), EVENT_RANKLIST_ACK, &EventData::ranks, ranks);
  if (ranks->eventtype() == SOLO_EVENT_PVP_ARENA) Arena_MainInfo(*ranks);  // external pages request these ranks, too
  if (ranks->eventtype() == SOLO_EVENT_TOWER) ClimbTower_OpenRankPage(*ranks);
}
// For two event types, the response opens a page even without a request.
void Event_TurntableListAck(Held<protocol::TurntableList> wheel) {
  Event_Keep(wheel->eventtype(), TURNTABLE_LIST_ACK, &EventData::wheel, wheel);
  if (wheel->eventtype() == SOLO_EVENT_RETURN) Event_SimpleDesc(SOLO_EVENT_BIND_MAIL);
  if (wheel->eventtype() == SOLO_EVENT_HALIDOM_CHEST_TOTAL_PAY) Event_EventTreasureLotteryBox(*wheel);
}
void Event_TurntableTURNTABLE_CHEST_NTF(Held<protocol::TurntableList> chests) {
  Event_Keep(chests->eventtype(), TURNTABLE_CHEST_NTF, &EventData::chests, chests);
}
void Event_DONATE_EVENT_INFO_ACK(Held<protocol::EventDonateInfo> donation) {
  Event_Keep(donation->eventtype(), DONATE_EVENT_INFO_ACK, &EventData::donation, donation);
}

MODULE(Events, EventData) {
  state = {};
  g_eventEventDetail = {};
  Day_Begun.always(RefreshRunningEvents);
  HANDLE(GET_EVENT_DETAIL_ACK, Event_EventDetailAck);
  HANDLE(EVENT_UPDATE_NTF, Event_EVENT_UPDATE_NTF);
  HANDLE(EVENT_RANKLIST_ACK, Event_RankListAck);
  HANDLE(TURNTABLE_LIST_ACK, Event_TurntableListAck);
  HANDLE(TURNTABLE_CHEST_NTF, Event_TurntableTURNTABLE_CHEST_NTF);
  HANDLE(DONATE_EVENT_INFO_ACK, Event_DONATE_EVENT_INFO_ACK);
}
