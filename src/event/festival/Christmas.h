#pragma once
#include <vector>

#include "host/Held.h"

namespace protocol {
class EventDonateInfo;
class ProExchangeStoreList;
class RepeatedItemInfo;
class TurntableQuestList;
}  // namespace protocol

// Christmas: quests earn points, awards wait for the points of the player and of all, and a store exchanges what he has won.
void Event_Christmas2019_OpenPage();
void Event_Christmas2019_Refresh();
void Event_Christmas2019_TabToRewardPage();
void Event_Christmas2019_TabToExchangePage();
void Event_Christmas2019_OpenQuestDetail(int quest);
void Event_Christmas2019_PlayFinishQuestEff(const std::vector<int>& quests);
bool Event_Christmas2019_HasFinish();  // something waits for the player

// What the server has told. Empty before that.
Held<protocol::TurntableQuestList> Event_Christmas2019_GetMsg();
Held<protocol::EventDonateInfo> Event_Christmas2019_GetRewardMsg();
Held<protocol::ProExchangeStoreList> Event_Christmas2019_GetExchangeMsg();
Held<protocol::RepeatedItemInfo> Event_Christmas2019_GetChristmasResItemMsg();  // what rebels carry
void Event_Christmas2019_SetMsg(Held<protocol::TurntableQuestList> quests);
void Event_Christmas2019_SetRewardMsg(Held<protocol::EventDonateInfo> donation);
void Event_Christmas2019_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store);

constexpr int Event_Christmas2019_GetCommonExchangeItemID() { return 7585; }

// The parts of its page: whatever changes paints them all.
void Event_Christmas2019_RefreshTab();
void Event_Christmas2019_RefreshAwardBoxPar();
void Event_Christmas2019_RefreshTask();
void Event_Christmas2019_RefreshReward();
void Event_Christmas2019_RefreshExchange();
