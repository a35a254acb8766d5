#pragma once
#include "Enum/EventType.h"
#include "event/ChestBar.h"
#include "host/Held.h"

namespace protocol {
class ProChest;
class TurntableAck;
}  // namespace protocol

// Events with a wheel of twelve prizes, and quests that bring tickets. Three event types share a page. The titans' wheel has
// its own page.
void Event_TurntableOpen(int eventType = SPECIAL_EVENT_TURN_TABLE);
void Event_TurntableRefresh();
void Event_AwardTurnTableOpen(const PrizeChests& chests);  // shows the contents of the chests

void Event_TurntableStart();                 // moves the light to the prize of the last draw
void Event_TurntableRefreshPar(int effect);  // changes the effect of the light, for example to kLightRuns

// The titans' wheel. Its data arrives without these functions, but external pages can read and replace it.
void Event_TitanTurntable_Open();
void Event_TitanTurntableStart();
void Event_TitanTurntableParEnd();
void Event_TitanTurntable_SetTurntableResultMsg(Held<protocol::TurntableAck> won);
Held<protocol::TurntableAck> Event_TitanTurntable_GetTurntableResulttMsg();
void Event_TitanTurntable_SetTurntableChestsMsg(const PrizeChests& chests);
void Event_TitanTurntable_Compare();  // sorts the quests
