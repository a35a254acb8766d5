#pragma once
#include "event/EventData.h"

namespace protocol {
class ProEventDetailInfo;
}

// Events for three of the raffle's chests: draws, and other things that are done with treasures, give points. Each has one
// event for the whole time and one for each day, under two tabs.
void Event_TreasureLotteryCacheData(const Held<protocol::ProEventDetailInfo>& detail, int tab, int chest);  // both from 1
void Event_EventTreasureLotteryOpen();  // for the detail that was told last
