/*
 * Forwards each call to the event pages: some open a page, some refresh one, and those that bring
 * a response hand it to Event_Keep with the event's type and the command it answers.
 */
#include "event/ranks/ForOutside.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "event/EventPage.h"
#include "protobuf/event.pb.h"

void Event_Dragon_Open() { EventPage_Open(SOLO_EVENT_DRAGON); }
void Event_EventDragon_Refresh(const Held<protocol::ProEventDetailInfo>& detail) {
  Event_Keep(SOLO_EVENT_DRAGON, GET_EVENT_DETAIL_ACK, &EventData::detail, detail);
}

void Event_EventDragonSpeedRankRefresh() {
  // The caller doesn't say which tab is open, so both types are refreshed.
  for (const int race : {ALLIANCE_EVENT_DRAGON_ALLIANCE_REACH_RANK, SOLO_EVENT_DRAGON_PERSONAL_REACH_RANK})
    EventPage_Refresh(race);
}
void Event_DragonSpeedRankRewardRefresh() { Event_EventDragonSpeedRankRefresh(); }

void Event_setKVKExchangeInfo(const Held<protocol::ProExchangeStoreList>& store) {
  Event_Keep(SOLO_EVENT_KVK_DONATE, EXCHANGE_STORE_LIST_ACK, &EventData::store, store);
}
void Event_updateKVKExchangeInfo(const protocol::ItemExchangeInfo&) {
  EventPage_Refresh(SOLO_EVENT_KVK_DONATE, EXCHANGE_STORE_ACK);
}

void Event_MonsterOpen() { EventPage_Open(SOLO_EVENT_PVE); }
void Event_Monster_Refresh() { EventPage_Refresh(SOLO_EVENT_PVE); }

void Event_EventZoneVSZoneRevengeNew() { EventPage_Open(SERVER_EVENT_ZVZ_REVENGE); }

void Event_EventTreasureLottery_Refresh(const Held<protocol::ProEventDetailInfo>& detail) {
  // The type is read from the detail itself, so this isn't tied to one event, but the detail must
  // be set.
  Event_Keep(detail->info().type(), GET_EVENT_DETAIL_ACK, &EventData::detail, detail);
}
