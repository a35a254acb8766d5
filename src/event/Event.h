#pragma once
#include <functional>
#include <initializer_list>
#include <string_view>
#include <vector>

#include "host/Held.h"

namespace protocol {
class SimpleEventInfo;
class TurntableAck;
}

// The timed events that the player's server runs, by their type (Enum/EventType.h).

Held<protocol::SimpleEventInfo> Event_GetSimpleEventInfo(int type);
bool Event_HasEventByType(int type);

void Event_Open();  // asks for the list; its answer opens the page of all events
void Event_GotoByType(int type);
void Event_GotoFirst(int fromType, int toType);  // the first of these that runs

// What the centre does with an event, by its type. The module that owns the type says so as it loads; what it leaves out,
// the centre does as with any other event:
//   Event_Is({SOLO_EVENT_BOUNTY, SOLO_EVENT_BOUNTY_PERSON}, {.open = Event_Bounty_Open});
struct EventKind {
  std::vector<std::function<void(int type)>> asks;  // what is asked when the player goes there, in this order
  std::string_view tooEarly;                        // the tip before it begins; then nothing is asked
  void (*open)(int type) = nullptr;                 // at each answer he waits for, until its page is open
  void (*showRanks)(int type) = nullptr;
  void (*showStore)(int type) = nullptr;
  bool (*hasReward)(int type) = nullptr;            // something can be taken: it is marked red
  void (*drawn)(const protocol::TurntableAck& won) = nullptr;
};
void Event_Is(std::initializer_list<int> types, const EventKind& kind);
const EventKind& Event_KindOf(int type);  // an empty one for a type that nobody has told about
