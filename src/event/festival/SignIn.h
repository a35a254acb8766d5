#pragma once
#include "event/EventPage.h"

namespace protocol {
class TurntableQuest;
}

// The sign-in of a festival: each day brings an award, and a second one to those who have bought it; a store exchanges them.
void Event_Signin_SetMsg(Held<protocol::TurntableQuestList> record);
Held<protocol::TurntableQuestList> Event_Signin_GetMsg();  // empty until the server has told
const protocol::TurntableQuest* Event_Signin_FindQuest(int quest);
void Event_Signin_QuestDetail();  // claims what signing in by itself is worth

void Event_Signin_OpenAward();
void Event_Signin_OpenSpecialPriority();  // sells the second column to those who have a card
void Event_Signin_OpenItemSourcePage();   // and tells others where they get one

void Event_Signin_ExchangeShopReq();
void Event_Signin_ExchangeShopOpen();
void Event_Signin_SetExchangeInfo(Held<protocol::ProExchangeStoreList> store);
