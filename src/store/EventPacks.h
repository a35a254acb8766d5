#pragma once
#include "core/ItemList.h"
#include "host/Held.h"

namespace protocol {
class IAPListInfo;
class IAPPackageInfo;
}  // namespace protocol

// Packs that events sell for real money, in lists (AskPacks and Event_Packs in event/EventData.h).
void Util_GetIAPListByType(int listType);           // asks for one: IAP_SPECIAL_EVENT_8, ...
extern Held<protocol::IAPListInfo> g_EventIAPList;  // the one that came last

// The player has bought a pack: each list that has it offers one less. What it holds; nothing for a pack of no event.
ItemList Event_TakePack(const protocol::IAPPackageInfo& bought);

extern Held<protocol::IAPPackageInfo> g_unionFaithGodInfo;  // another god for the whole alliance
