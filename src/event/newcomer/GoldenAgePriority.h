#pragma once
#include "host/Held.h"

namespace protocol {
class PandoraBox;
}

// The priority that the Golden Age sells.
Held<protocol::PandoraBox> Event_GoldenAge_GetPriorityMsg();  // what it costs and gives
void Event_GoldenAge_OpenSpecialPriority();                   // asks for it
