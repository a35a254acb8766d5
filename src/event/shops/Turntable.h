#pragma once
#include <google/protobuf/repeated_field.h>

#include "Enum/EventType.h"
#include "host/Held.h"

namespace protocol {
class ProChest;
class TurntableAck;
}  // namespace protocol
using PrizeChests = google::protobuf::RepeatedPtrField<protocol::ProChest>;

// The wheels of twelve prizes, with quests that bring tickets. Three types of event share a page; that of the titans has one
// of its own.
void Event_TurntableOpen(int eventType = SPECIAL_EVENT_TURN_TABLE);
void Event_TurntableRefresh();
void Event_AwardTurnTableOpen(const PrizeChests& chests);  // what each of them holds

void Event_TurntableStart();                 // the light runs to what was drawn last
void Event_TurntableRefreshPar(int effect);  // kLightRuns, ...

// The same for the titans' wheel. What the server tells of it comes by itself; others may hand it over or ask for it.
void Event_TitanTurntable_Open();
void Event_TitanTurntableStart();
void Event_TitanTurntableParEnd();
void Event_TitanTurntable_SetTurntableResultMsg(Held<protocol::TurntableAck> won);
Held<protocol::TurntableAck> Event_TitanTurntable_GetTurntableResulttMsg();
void Event_TitanTurntable_SetTurntableChestsMsg(const PrizeChests& chests);
void Event_TitanTurntable_Compare();  // sorts them
