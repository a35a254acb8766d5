#pragma once
#include "host/Held.h"

namespace protocol {
class PandoraBox;
}

// The Golden Age event sells a priority.
Held<protocol::PandoraBox> Event_GoldenAge_GetPriorityMsg();  // what it costs and gives
void Event_GoldenAge_OpenSpecialPriority();                   // asks for it

void GoldenAge_Load();
