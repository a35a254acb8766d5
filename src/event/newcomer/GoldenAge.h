#pragma once
#include "host/Held.h"

namespace protocol {
class PandoraBox;
}

// The Golden Age event sells a priority.
Held<protocol::PandoraBox> Event_GoldenAge_GetPriorityMsg();  // what it costs and gives
void Event_GoldenAge_OpenSpecialPriority();                   // asks for it

bool Event_GoldenAge_IsGuideReaded();                                // the player knows the event
void GuideSpecialFunction_GoldenAgeShowActionProcess(bool byGuide);  // shows him where it is
