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

// The timed events that the server runs for the player, by their type (Enum/EventType.h). What each type does, its own
// module says: see event/EventPage.h.
using EventRecord = Held<protocol::SimpleEventInfo>;

// Of several events of one type the first listed counts.
EventRecord Event_GetSimpleEventInfo(int type);
bool Event_HasEventByType(int type);
int Event_GetIDByType(int type);            // 0 when none is listed
std::string Event_GetNameByType(int type);  // listed or not
bool Event_EventIsShow(int type);           // listed, and not hidden
bool Event_IsEventOpened(int type);         // it has begun; one that is over counts as long as it is listed

// How the client shows a type: its name, texts, pictures, its tab.
zgame::DataRow Event_Row(int type);

// The moments at which an event opens, ends, and gives no awards any more.
struct EventTimes {
  int64_t opens = 0, ends = 0, closes = 0;
};
EventTimes Event_Times(const protocol::SimpleEventInfo& event);
EventTimes Event_Times(const protocol::EventInfo& event);

void Event_Open();                // asks for the list; its answer opens the page of all events
void Event_GotoByType(int type);  // asks what its page needs, and opens it; nothing for an event that isn't listed
void Event_GotoFirst(int fromType, int toType);  // the first of these that runs

const std::vector<EventRecord>& Event_List();  // as the server has it
// The events of a tab, 1 to 3, in the order in which they are shown: what asks for attention first, then what ends first.
bool Event_EventListCompare(const protocol::SimpleEventInfo& one, const protocol::SimpleEventInfo& other);
std::vector<EventRecord> Event_GetEventListInfoByEventPage(int tab);

// Red marks. An event has one until the player has opened it, and whenever there is something in it to claim.
bool Event_HasReaded(int id, int type);
bool Event_IsRed(const protocol::SimpleEventInfo& event);
bool Event_HasUnreadEventByList(const std::vector<EventRecord>& events);
bool Event_HasUnreadEvent();
void Event_Read(int id);         // the player has opened it: the server is told
void Event_ReadChest(int type);  // and has seen that its award chest waits
bool Event_NeedsNewerClient(const protocol::SimpleEventInfo& event);

// For callers outside the event centre.
struct EventShowcase {
  EventRecord solo, king;  // of each class the one that ends first
};
extern EventShowcase g_eventShowTab;
void Event_FindSoloAndKing();
extern int g_EventShortCutType;  // the event that the shortcut offers; 0 for none
void Event_ShortCutInit();
