#pragma once
#include "host/Held.h"

namespace protocol {
class TurntableQuestList;
}

// Moving to another kingdom: a quest gives the item for it, and the item leads to the kingdoms that take the player in. From an
// old one to a new one is kind A, between new ones is kind B.
void EventImmigrant_Open(int type);
void EventImmigrant_Refresh();
void EventImmigrant_SetMsg(Held<protocol::TurntableQuestList> quests);
Held<protocol::TurntableQuestList> EventImmigrant_GetMsg();  // of the kind that was opened last
inline constexpr int kPassportA = 909, kPassportB = 910;     // the items
void EventImmigrant_UseItem(int itemID);
