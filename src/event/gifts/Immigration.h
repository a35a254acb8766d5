#pragma once
#include "host/Held.h"

namespace protocol {
class TurntableQuestList;
}

// The event in which players can move to another kingdom. Its quest gives a passport, and using the passport opens the list
// of kingdoms. With passport A, the player then belongs to the new kingdom. With passport B, only the city moves.
void EventImmigrant_Open(int type);
void EventImmigrant_Refresh();
void EventImmigrant_SetMsg(Held<protocol::TurntableQuestList> quests);
Held<protocol::TurntableQuestList> EventImmigrant_GetMsg();  // the quest of the event that was opened last
inline constexpr int kPassportA = 909, kPassportB = 910;     // item IDs
void EventImmigrant_UseItem(int itemID);
