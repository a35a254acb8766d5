#pragma once
#include "event/EventPage.h"

namespace protocol {
class TurntableQuest;
}

// The sign-in event of a festival. Each day has a reward, and a second one for players who have bought the second column. A
// store exchanges items.
void Event_Signin_SetMsg(Held<protocol::TurntableQuestList> record);
Held<protocol::TurntableQuestList> Event_Signin_GetMsg();  // empty until received
const protocol::TurntableQuest* Event_Signin_FindQuest(int quest);
void Event_Signin_QuestDetail();  // claims the daily sign-in quest if it is done

void Event_Signin_OpenAward();
void Event_Signin_OpenSpecialPriority();  // sells the second column if the player has a weekly or monthly card
void Event_Signin_OpenItemSourcePage();   // tells players without a card where to get one

void Event_Signin_ExchangeShopReq();
void Event_Signin_ExchangeShopOpen();
void Event_Signin_SetExchangeInfo(Held<protocol::ProExchangeStoreList> store);
