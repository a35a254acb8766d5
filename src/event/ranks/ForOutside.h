#pragma once
#include "host/Held.h"

namespace protocol {
class ItemExchangeInfo;
class ProEventDetailInfo;
class ProExchangeStoreList;
}  // namespace protocol

// Functions for external pages, which call them by these names. The game itself uses EventPage.h and EventData.h instead.

void Event_Dragon_Open();
void Event_EventDragon_Refresh(const Held<protocol::ProEventDetailInfo>& detail);

void Event_EventDragonSpeedRankRefresh();
void Event_DragonSpeedRankRewardRefresh();

void Event_setKVKExchangeInfo(const Held<protocol::ProExchangeStoreList>& store);
void Event_updateKVKExchangeInfo(const protocol::ItemExchangeInfo& exchange);

void Event_MonsterOpen();
void Event_Monster_Refresh();

void Event_EventZoneVSZoneRevengeNew();

void Event_EventTreasureLottery_Refresh(const Held<protocol::ProEventDetailInfo>& detail);
