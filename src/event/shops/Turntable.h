#pragma once
#include <google/protobuf/repeated_field.h>

#include "Enum/EventType.h"
#include "host/Held.h"

namespace protocol {
class ProChest;
class TurntableAck;
class TurntableList;
class TurntableQuestList;
}  // namespace protocol
using PrizeChests = google::protobuf::RepeatedPtrField<protocol::ProChest>;

// The wheels of twelve prizes, with quests that bring tickets. Three types of event share a page; that of the titans has one
// of its own.
void Event_TurntableOpen(int eventType = SPECIAL_EVENT_TURN_TABLE);
void Event_TurntableRefresh();
void Event_TurntableTaskRefresh(int eventType = SPECIAL_EVENT_TURN_TABLE);
void Event_TurntableChangePage();
void Event_TurnTableBoxRefresh();
void Event_AwardTurnTableOpen(const PrizeChests& chests);  // what each of them holds

void Event_TurntableStart();                 // the light runs to what was drawn last
void Event_TurntableGoNext();                // a step further
void Event_TurntableEnd();                   // it has arrived
void Event_TurntableParEnd();                // and rests there
void Event_TurntableRefreshPar(int effect);  // kLightRuns, ...

// The same for the titans' wheel. What the server tells of it comes by itself; others may hand it over or ask for it.
void Event_TitanTurntable_Open();
void Event_TitanTurntableRefresh();
void Event_TitanTurntableTaskRefresh();
void Event_TitanTurntableStart();
void Event_TitanTurntableParEnd();
bool Event_TitanTurntableHasFinish();  // a quest has a reward to claim
void Event_TitanTurntable_SetTurntableListMsg(Held<protocol::TurntableList> wheel);
Held<protocol::TurntableList> Event_TitanTurntable_GetTurntableListMsg();
void Event_TitanTurntable_SetTurntableResultMsg(Held<protocol::TurntableAck> won);
Held<protocol::TurntableAck> Event_TitanTurntable_GetTurntableResulttMsg();
void Event_TitanTurntable_SetTurntableChestsMsg(const PrizeChests& chests);
const PrizeChests& Event_TitanTurntable_GetTurntableChestsMsg();
void Event_TitanTurntable_SetMsg(Held<protocol::TurntableQuestList> quests);
Held<protocol::TurntableQuestList> Event_TitanTurntable_GetMsg();
void Event_TitanTurntable_Compare();  // sorts them
