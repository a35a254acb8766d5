#pragma once
#include "host/Held.h"

namespace protocol {
class PandoraBox;
}
namespace zgame {
class Node;
}

// The priority, which players can buy during the Golden Age. It gives bonuses, and lets them take resources and soldiers
// from stores that fill by themselves.
Held<protocol::PandoraBox> Event_GoldenAge_GetPriorityMsg();  // its price and contents; empty until received
void Event_GoldenAge_OpenSpecialPriority();                   // requests the data; the response opens the page
void Event_GoldenAge_OpenSpecialPriorityInner();  // opens the page for owners, or the one that sells the priority
void Event_GoldenAge_OpenSpecialPriorityLocked();
void Event_GoldenAge_OpenSpecialPriorityUnlocked();

// Small pages with details. For EventOpenBuffDetail, the button's integer is the type of the bonus.
void Event_GoldenAge_OpenPriorityDesc();
void Event_GoldenAge_EventOpenBuffDetail(const zgame::Node& button);
void Event_GoldenAge_EventOpenArmyDetail(const zgame::Node& button);
