#pragma once
#include "Enum/EventType.h"
#include "event/shops/Turntable.h"

namespace protocol {
class ProExchangeStoreList;
class TurntableList;
class TurntableQuestList;
}

// What only pages outside call, under the names by which they do. Our own code says the same with EventPage.h, EventData.h
// and Quests.h.

void Event_HalidomTurntableOpen();

void Event_BuyOneGiveOneRefresh();

void Event_SummerPartyOpenReq();
void Event_SummerPartyRefreshPoint();

void Event_DiamondShopOpen_Refresh();
void Event_DiamondShop_SetMsg(Held<protocol::ProExchangeStoreList> store);
Held<protocol::ProExchangeStoreList> Event_DiamondShop_GetMsg();

void Event_GiftOpen();  // with chests for his points
void Event_GiftRefresh();
void Event_GiftItemOpen();  // with ranks
void Event_GiftItemRefresh();

void Event_LordSkillShopOpen();

void Event_LuckyCatOpen();

void Event_GetWorldCupDetail();
void Event_WorldCupRefresh();

void Event_TitanFete_Refresh();
void Event_TitanFete_SetMsg(Held<protocol::TurntableList> draws);
Held<protocol::TurntableList> Event_TitanFete_GetMsg();
void Event_TitanFete_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store);
Held<protocol::ProExchangeStoreList> Event_TitanFete_GetExchangeMsg();

void Event_TurntableTaskRefresh(int eventType = SPECIAL_EVENT_TURN_TABLE);
void Event_TurntableChangePage();
void Event_TurnTableBoxRefresh();
void Event_TurntableGoNext();  // a step further
void Event_TurntableEnd();     // it has arrived
void Event_TurntableParEnd();  // and rests there
void Event_TitanTurntableRefresh();
void Event_TitanTurntableTaskRefresh();
bool Event_TitanTurntableHasFinish();  // a quest has a reward to claim
void Event_TitanTurntable_SetTurntableListMsg(Held<protocol::TurntableList> wheel);
Held<protocol::TurntableList> Event_TitanTurntable_GetTurntableListMsg();
const PrizeChests& Event_TitanTurntable_GetTurntableChestsMsg();
void Event_TitanTurntable_SetMsg(Held<protocol::TurntableQuestList> quests);
Held<protocol::TurntableQuestList> Event_TitanTurntable_GetMsg();

void EventValueGiftRefresh();
