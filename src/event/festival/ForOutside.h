#pragma once
#include <set>
#include <vector>

#include "host/Held.h"

namespace protocol {
class EventDonateInfo;
class ProExchangeStoreList;
class RepeatedItemInfo;
class SimpleUserList;
class TurntableQuest;
class TurntableQuestList;
}  // namespace protocol

// Functions for external pages, which call them by these names. The game itself uses EventPage.h, EventData.h and Quests.h
// instead.

void Event_VarnianBirthday2020_OpenPage();
void Event_VarnianBirthday2020_Refresh();

bool Event_CastleSkinCommon_HasFinish();  // returns whether a quest can be claimed
void Event_CastleSkinCommon_Refresh();
void Event_CastleSkinCommon_RefreshAward();

void Event_BlackFriday_Refresh();

void Event_Christmas2019_OpenPage();
void Event_Christmas2019_Refresh();
void Event_Christmas2019_PlayFinishQuestEff(const std::vector<int>& quests);
bool Event_Christmas2019_HasFinish();  // returns whether a quest or reward can be claimed
Held<protocol::TurntableQuestList> Event_Christmas2019_GetMsg();
Held<protocol::RepeatedItemInfo> Event_Christmas2019_GetChristmasResItemMsg();  // items that monsters drop
void Event_Christmas2019_SetMsg(Held<protocol::TurntableQuestList> quests);
void Event_Christmas2019_SetRewardMsg(Held<protocol::EventDonateInfo> donation);
void Event_Christmas2019_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store);
constexpr int Event_Christmas2019_GetCommonExchangeItemID() { return 7585; }
void Event_Christmas2019_TabToRewardPage();
void Event_Christmas2019_TabToExchangePage();
void Event_Christmas2019_OpenQuestDetail(int quest);
Held<protocol::EventDonateInfo> Event_Christmas2019_GetRewardMsg();
Held<protocol::ProExchangeStoreList> Event_Christmas2019_GetExchangeMsg();
void Event_Christmas2019_RefreshTab();
void Event_Christmas2019_RefreshAwardBoxPar();
void Event_Christmas2019_RefreshTask();
void Event_Christmas2019_RefreshReward();
void Event_Christmas2019_RefreshExchange();

void EventFlower_ChangePage();
void EventFlower_BoxRefresh();
void EventFlower_TaskRefresh();
bool EventFlower_QuestHasFinish();
void EventFlower_QuestRedPointReresh();

void EventSend_Refresh();
void EventSend_BoxRefresh();

void Event_GurbanFestival_OpenPage();
void Event_GurbanFestival_Refresh();
void Event_GurbanFestival_SetMsg(Held<protocol::SimpleUserList> players);
void Event_GurbanFestival_SetRewardMsg(Held<protocol::EventDonateInfo> donation);
void Event_GurbanFestival_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store);
const std::set<int>& Event_GurbanFestival_GetCommonExchangeItemID();
void Event_GurbanFestival_TabToExchangePage();
bool Event_GurbanFestival_HasFinish();  // returns whether a reward can be claimed
Held<protocol::EventDonateInfo> Event_GurbanFestival_GetRewardMsg();
Held<protocol::ProExchangeStoreList> Event_GurbanFestival_GetExchangeMsg();
void Event_GurbanFestival_RefreshAwardBoxPar();
void Event_GurbanFestival_RefreshSendGift();
void Event_GurbanFestival_RefreshReward();
void Event_GurbanFestival_RefreshExchange();

void Event_SummerPartyStoreOpen();
void Event_GurbanStoreOpen();
void Event_RuneWheelOpen(int list);
void Event_DragonStoreOpen(int list);
void Event_PackageInit(int list = 0);
bool Event_PackageHasReward();  // returns whether a reward for days with a purchase can be claimed

void Event_NewUserTaskRefresh();
void Event_TotalPayInit();
void Event_NewResearchRefreshData(const protocol::TurntableQuest& quest);
void Event_PackageMissionRefreshData(const protocol::TurntableQuest& quest);
void Event_TotalPayMissionRefreshData(const protocol::TurntableQuest& quest);

void Event_Signin_RefreshAward();
void Event_Signin_ExchangeShopRefresh();
void Event_Signin_UpdateExchangeInfo();

Held<protocol::ProExchangeStoreList> Event_ThanksGivenDay_GetExchangeMsg();
void Event_ThanksGivenDay_RewardAnimEnd();     // called when a pop-up of prizes has closed
bool isBtnCouldClick(bool isTen, int prayer);  // returns whether the next prayer can start
void Event_ThanksGivenDay_RefreshTab();
void Event_ThanksGivenDay_RefreshExchange();
void Event_ThanksGivenDay_RefreshReward();
void Event_ThanksGivenDay_RefreshPray();
