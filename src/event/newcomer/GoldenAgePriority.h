#pragma once
#include "host/Held.h"

namespace protocol {
class PandoraBox;
}
namespace zgame {
class Node;
}

// The priority that the Golden Age sells: stores of resources and soldiers that fill by themselves, and bonuses.
Held<protocol::PandoraBox> Event_GoldenAge_GetPriorityMsg();  // what it costs and gives
void Event_GoldenAge_OpenSpecialPriority();                   // asks for it; the answer opens its page
void Event_GoldenAge_OpenSpecialPriorityInner();              // the page for those who have it, or that which sells it
void Event_GoldenAge_OpenSpecialPriorityLocked();
void Event_GoldenAge_OpenSpecialPriorityUnlocked();

// Small pages that tell more. A button carries the kind of its bonus.
void Event_GoldenAge_OpenPriorityDesc();
void Event_GoldenAge_EventOpenBuffDetail(const zgame::Node& button);
void Event_GoldenAge_EventOpenArmyDetail(const zgame::Node& button);
