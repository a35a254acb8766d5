#pragma once
#include "event/EventData.h"

namespace protocol {
class ProEventDetailInfo;
}

// Events for three chests of the treasure lottery. The player earns points with draws and with other actions for treasures.
// Each chest has one event for the whole time (tab 1) and one for each day (tab 2). Chests are numbered from 1.
void Event_TreasureLotteryCacheData(const Held<protocol::ProEventDetailInfo>& detail, int tab, int chest);
void Event_EventTreasureLotteryOpen();  // opens the page for g_eventEventDetail
