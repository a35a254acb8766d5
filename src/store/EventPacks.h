#pragma once
#include "core/ItemList.h"
#include "host/Held.h"

namespace protocol {
class IAPListInfo;
class IAPPackageInfo;
}  // namespace protocol

// Packs that events sell for real money. Each list of packs has a type (see AskPacks and Event_Packs in event/EventData.h).
void Util_GetIAPListByType(int listType);           // requests a list: IAP_SPECIAL_EVENT_8, ...
extern Held<protocol::IAPListInfo> g_EventIAPList;  // the last list that was received for an event

// Reduces the remaining number of a bought pack in all lists. Returns its items, or nothing if it isn't in a list.
ItemList Event_TakePack(const protocol::IAPPackageInfo& bought);

extern Held<protocol::IAPPackageInfo> g_unionFaithGodInfo;  // the pack that changes the god of the whole alliance
