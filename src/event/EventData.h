#pragma once
#include <functional>
#include <vector>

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
  std::function<void(int type)> send;
  int answer = 0;                     // the command that brings it
  std::function<bool()> isHere = {};  // then it isn't asked for again: the server tells of its changes
  int list = 0;                       // of packs
};
extern const EventAsk AskDetail, AskQuests, AskWheel, AskChests, AskStore, AskRanking;
EventAsk AskPacks(int list);
EventAsk AskFor(int request, int answer);  // a request with nothing in it, or with the event's type as its number

// Sends the requests in their order. Once all are answered the operation runs, unless that takes more than 30 s.
void Event_Ask(int type, const std::vector<EventAsk>& asks, Action then);  // behind the waiting indicator
void Event_AskDetail(int type, Action then);                               // quietly
void Event_AskAgain(int type, std::vector<EventAsk> asks);                 // these, and what was ever asked of it
void Event_AskRanks(int type, int id, int server, Action then);            // server 0: the player's own

// For the handlers of answers, when what came is kept: whatever shows that event is painted again, and who waits goes on.
void Event_Came(int type, int answer);
template <class Message>
void Event_Keep(int type, int answer, Held<Message> EventData::*field, Held<Message> message) {
  Event_EditData(type).*field = std::move(message);
  Event_Came(type, answer);
}

// The detail of the event whose page was opened last.
extern Held<protocol::ProEventDetailInfo> g_eventEventDetail;
