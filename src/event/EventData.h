#pragma once
#include <functional>
#include <type_traits>
#include <vector>

#include "core/Packet.h"
#include "host/Action.h"
#include "host/Held.h"

namespace protocol {
class EventDonateInfo;
class IAPListInfo;
class ProEventDetailInfo;
class ProEventRankListInfo;
class ProExchangeStoreList;
class RepeatedItemInfo;
class SimpleUserList;
class TurntableList;
class TurntableQuestList;
}  // namespace protocol

// The data that the server has sent for an event type. Each response replaces its own part. Before it arrives, the part
// reads as empty.
struct EventData {
  Held<protocol::ProEventDetailInfo> detail;
  Held<protocol::TurntableQuestList> quests;  // claimable quests first, claimed ones last
  std::vector<int> claimed;                   // IDs of the quests that the player claimed last
  Held<protocol::TurntableList> wheel, chests;
  Held<protocol::ProExchangeStoreList> store;
  Held<protocol::ProEventRankListInfo> ranks;
  Held<protocol::EventDonateInfo> donation;
  Held<protocol::RepeatedItemInfo> items;
  Held<protocol::SimpleUserList> players;  // players who can receive the event's gifts
};
const EventData& Event_Data(int type);
EventData& Event_EditData(int type);                // for the handlers of responses
std::vector<int> Event_KnownTypes();                // types with data, sorted
Held<protocol::IAPListInfo> Event_Packs(int list);  // packs for real money; `list` is a type such as IAP_SPECIAL_EVENT_8

// A request for the data of an event.
struct EventAsk {
  int request, answer;  // commands
  std::function<void(int type)> send;
  // If it returns true, Event_Ask doesn't request the data: it is already here, and the server sends its changes.
  std::function<bool()> isHere = {};
  int about = 0;       // the pack list or other event type that the response is for; 0 for the event itself
  bool later = false;  // see Later
};
extern const EventAsk AskDetail, AskQuests, AskWheel, AskChests, AskStore, AskRanking;
EventAsk AskPacks(int list);
EventAsk AskFor(int request, int answer);  // sends the event type if the command takes a number, or else an empty message
template <class Fill, class Message = std::invoke_result_t<Fill, int>>
EventAsk AskFor(CommandOf<Message> request, int answer, Fill fill) {  // sends the message that `fill` returns for the type
  return {request.number, answer, [=](int type) { Packet_Full(request, fill(type)); }};
}
// Returns a request that a page doesn't wait for. The page opens without this response and refreshes when it arrives.
EventAsk Later(EventAsk ask);

// Sends the requests in their order and runs `then` after all responses, except those of Later. It doesn't run if a request
// is refused or the responses take more than 30 s.
void Event_Ask(int type, const std::vector<EventAsk>& asks, Action then);  // shows the spinner
void Event_AskDetail(int type, Action then);                               // in the background
// Sends these requests and all earlier ones of the event again, in the background.
void Event_AskAgain(int type, std::vector<EventAsk> asks);
void Event_AskRanks(int type, int id, int server, Action then);  // server 0: the home kingdom

// Handlers call these functions after they have stored the data. They refresh the event's pages and its rows in the event
// center.
void Event_News(int type, int command);  // for messages that no action waits for
void Event_Came(int type, int answer);   // for responses: also continues the actions that waited for them
template <class Message>
void Event_Keep(int type, int answer, Held<Message> EventData::*field, Held<Message> message) {
  Event_EditData(type).*field = std::move(message);
  Event_Came(type, answer);
}

// The detail of the event whose page was opened last.
extern Held<protocol::ProEventDetailInfo> g_eventEventDetail;
