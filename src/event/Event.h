#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "core/GameData.h"
#include "host/Held.h"

namespace protocol {
class EventInfo;
class SimpleEventInfo;
}  // namespace protocol

// The timed events of the game, as listed by the server. The module of an event type (Enum/EventType.h) registers what the
// event does: see event/EventPage.h.
using EventRecord = Held<protocol::SimpleEventInfo>;

// If the list contains several events of one type, these functions use the first one.
EventRecord Event_GetSimpleEventInfo(int type);
bool Event_HasEventByType(int type);
int Event_GetIDByType(int type);            // 0 if none is in the list
std::string Event_GetNameByType(int type);  // also for events that aren't in the list
bool Event_EventIsShow(int type);           // returns whether the event is in the list and not hidden
bool Event_IsEventOpened(int type);         // returns whether the event is in the list and has opened; it may have ended

// Returns the event's row in EventClientData, with its texts, pictures, tab and links.
zgame::DataRow Event_Row(int type);

// When an event opens, when it ends, and when its rewards expire, in server milliseconds.
struct EventTimes {
  int64_t opens = 0, ends = 0, closes = 0;
};
EventTimes Event_Times(const protocol::SimpleEventInfo& event);
EventTimes Event_Times(const protocol::EventInfo& event);

void Event_Open();  // requests the list and opens the page of all events
// Requests the event's data and opens its page. Does nothing if the event isn't in the list.
void Event_GotoByType(int type);
void Event_GotoFirst(int fromType, int toType);  // opens the event with the lowest type in this range that is in the list

const std::vector<EventRecord>& Event_List();  // in the order in which the server sent them
// Returns whether `one` comes before `other` in its tab of the event center. Events that are unread or have an unseen reward
// chest use the priority INT_Order, all others INT_Order2. With the same priority, the event that ends first comes first.
bool Event_EventListCompare(const protocol::SimpleEventInfo& one, const protocol::SimpleEventInfo& other);
std::vector<EventRecord> Event_GetEventListInfoByEventPage(int tab);  // tab: 1 to 3

// Red dots. An event has one while something can be claimed. It also has one until the player opens it, unless RedDot_Prompt
// in its row is 0.
bool Event_HasReaded(int id, int type);
bool Event_IsRed(const protocol::SimpleEventInfo& event);
bool Event_HasUnreadEventByList(const std::vector<EventRecord>& events);
bool Event_HasUnreadEvent();
void Event_Read(int id);         // marks the event as read, also on the server
void Event_ReadChest(int type);  // tells the server that the player has seen the reward chest of an event that has ended
bool Event_NeedsNewerClient(const protocol::SimpleEventInfo& event);

// For external pages.
struct EventShowcase {
  EventRecord solo, king;  // of each kind, the event that ends first; without a solo event, the first event of the list
};
extern EventShowcase g_eventShowTab;
void Event_FindSoloAndKing();
extern int g_EventShortCutType;  // the type of the event that the shortcut opens; 0 for none
void Event_ShortCutInit();
