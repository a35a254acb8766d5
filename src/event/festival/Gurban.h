#pragma once
#include <set>

#include "host/Held.h"

namespace protocol {
class EventDonateInfo;
class ProExchangeStoreList;
class SimpleUserList;
}  // namespace protocol

// The feast of Gurban: gifts to others earn points, awards wait for them, and a store exchanges what the player has won.
void Event_GurbanFestival_OpenPage();
void Event_GurbanFestival_Refresh();
void Event_GurbanFestival_TabToRewardPage();
void Event_GurbanFestival_TabToExchangePage();
bool Event_GurbanFestival_HasFinish();  // an award waits for the player

// What the server has told. Empty before that.
Held<protocol::SimpleUserList> Event_GurbanFestival_GetMsg();  // to whom gifts can go
Held<protocol::EventDonateInfo> Event_GurbanFestival_GetRewardMsg();
Held<protocol::ProExchangeStoreList> Event_GurbanFestival_GetExchangeMsg();
void Event_GurbanFestival_SetMsg(Held<protocol::SimpleUserList> players);
void Event_GurbanFestival_SetRewardMsg(Held<protocol::EventDonateInfo> donation);
void Event_GurbanFestival_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store);

const std::set<int>& Event_GurbanFestival_GetCommonExchangeItemID();

// The parts of its page: whatever changes paints them all.
void Event_GurbanFestival_RefreshTab();
void Event_GurbanFestival_RefreshAwardBoxPar();
void Event_GurbanFestival_RefreshSendGift();
void Event_GurbanFestival_RefreshReward();
void Event_GurbanFestival_RefreshExchange();
