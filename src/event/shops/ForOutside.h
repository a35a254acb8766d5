#pragma once
#include "Enum/EventType.h"
#include "event/shops/Turntable.h"

namespace protocol {
class ProExchangeStoreList;
class TurntableList;
class TurntableQuestList;
}

// Functions that only external pages call. Our own code uses EventPage.h, EventData.h and Quests.h instead.

void Event_HalidomTurntableOpen();

void Event_BuyOneGiveOneRefresh();

void Event_SummerPartyOpenReq();
void Event_SummerPartyRefreshPoint();

void Event_DiamondShopOpen_Refresh();
void Event_DiamondShop_SetMsg(Held<protocol::ProExchangeStoreList> store);
Held<protocol::ProExchangeStoreList> Event_DiamondShop_GetMsg();

void Event_GiftOpen();  // the event with chests for points
void Event_GiftRefresh();
void Event_GiftItemOpen();  // the event with a ranking
void Event_GiftItemRefresh();

void Event_LordSkillShopOpen();

void Event_LuckyCatOpen();

void Event_GetWorldCupDetail();
void Event_WorldCupRefresh();

void Event_TitanFete_Refresh();
void Event_TitanFete_RewardAnimEnd();  // call it when the page of won prizes has closed
void Event_TitanFete_SetMsg(Held<protocol::TurntableList> draws);
Held<protocol::TurntableList> Event_TitanFete_GetMsg();
void Event_TitanFete_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store);
Held<protocol::ProExchangeStoreList> Event_TitanFete_GetExchangeMsg();

void Event_TurntableTaskRefresh(int eventType = SPECIAL_EVENT_TURN_TABLE);
void Event_TurntableChangePage();
void Event_TurnTableBoxRefresh();
void Event_TurntableGoNext();  // moves the light one step
void Event_TurntableEnd();     // ends the light's movement
void Event_TurntableParEnd();  // lets the light rest on the prize
void Event_TitanTurntableRefresh();
void Event_TitanTurntableTaskRefresh();
bool Event_TitanTurntableHasFinish();  // returns whether a quest can be claimed
void Event_TitanTurntable_SetTurntableListMsg(Held<protocol::TurntableList> wheel);
Held<protocol::TurntableList> Event_TitanTurntable_GetTurntableListMsg();
const PrizeChests& Event_TitanTurntable_GetTurntableChestsMsg();
void Event_TitanTurntable_SetMsg(Held<protocol::TurntableQuestList> quests);
Held<protocol::TurntableQuestList> Event_TitanTurntable_GetMsg();

void EventValueGiftRefresh();
