#pragma once
#include <functional>
#include <type_traits>
#include <vector>

#include "core/Packet.h"
#include "host/Action.h"
#include "host/Held.h"

namespace protocol {
class EventDonateInfo;
class ExchangeDetail;
class IAPListInfo;
class ProEventDetailInfo;
class ProEventRankListInfo;
class ProExchangeStoreList;
class RepeatedItemInfo;
class SimpleUserList;
class TurntableList;
class TurntableQuestList;
}  // namespace protocol

// What the server has told of an event type. Each answer replaces what it brings; before it came, it reads as empty.
struct EventData {
  Held<protocol::ProEventDetailInfo> detail;
  Held<protocol::TurntableQuestList> quests;  // what can be claimed first, what was claimed last
  std::vector<int> claimed;                   // the quests whose rewards came last
  Held<protocol::TurntableList> wheel, chests;
  Held<protocol::ProExchangeStoreList> store;
  Held<protocol::ProEventRankListInfo> ranks;
  Held<protocol::EventDonateInfo> donation;
  Held<protocol::RepeatedItemInfo> items;
  Held<protocol::SimpleUserList> players;  // whom the event's gifts can go to
};
const EventData& Event_Data(int type);
EventData& Event_EditData(int type);  // for the handlers of answers
bool Event_ExchangeCompare(const protocol::ExchangeDetail& one, const protocol::ExchangeDetail& other);  // in stores
Held<protocol::IAPListInfo> Event_Packs(int list);  // packs for real money, by IAP_SPECIAL_EVENT_8, ...

// A request whose answer something waits for.
struct EventAsk {
  int request, answer;  // the commands
  std::function<void(int type)> send;
  std::function<bool()> isHere = {};  // then it isn't asked for again: the server tells of its changes
  int about = 0;                      // a list of packs or another event, where the answer names that
  bool later = false;                 // see Later
};
extern const EventAsk AskDetail, AskQuests, AskWheel, AskChests, AskStore, AskRanking;
EventAsk AskPacks(int list);
EventAsk AskFor(int request, int answer);  // a request with nothing in it, or with the event's type as its number
template <class Fill, class Message = std::invoke_result_t<Fill, int>>
EventAsk AskFor(CommandOf<Message> request, int answer, Fill fill) {  // with the message that this makes for the type
  return {request.number, answer, [=](int type) { Packet_Full(request, fill(type)); }};
}
// Asked for with the others, but nothing waits for it: the page opens without, and shows it as soon as it comes.
EventAsk Later(EventAsk ask);

// Sends the requests in their order. Once all are answered the operation runs; not when one of them is refused, or the
// answers take more than 30 s.
void Event_Ask(int type, const std::vector<EventAsk>& asks, Action then);  // behind the waiting indicator
void Event_AskDetail(int type, Action then);                               // quietly
void Event_AskAgain(int type, std::vector<EventAsk> asks);                 // these, and what was ever asked of it
void Event_AskRanks(int type, int id, int server, Action then);            // server 0: the player's own

// For handlers, when what came is kept: whatever shows that event is painted again.
void Event_News(int type, int command);  // nobody has asked for it
void Event_Came(int type, int answer);   // and who waits for this answer goes on
template <class Message>
void Event_Keep(int type, int answer, Held<Message> EventData::*field, Held<Message> message) {
  Event_EditData(type).*field = std::move(message);
  Event_Came(type, answer);
}

// The detail of the event whose page was opened last.
extern Held<protocol::ProEventDetailInfo> g_eventEventDetail;
