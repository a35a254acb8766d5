/*
 * Translates the function names that external pages use into calls of the event framework,
 * typically with a fixed event type. Functions that open or refresh forward to the event's page;
 * setters replace one field of the event's data, and getters return what that field holds. The
 * file keeps no state of its own, so these pages and our own code work on the same event data.
 */
#include "event/shops/ForOutside.h"

#include "Enum/EventType.h"
#include "event/Draws.h"
#include "event/EventPage.h"
#include "event/EventTabs.h"
#include "event/Quests.h"
#include "event/Wheel.h"
#include "event/shops/CardFlip.h"
#include "event/shops/LordSkillShop.h"
#include "event/shops/MatchBets.h"
#include "event/shops/Turntable.h"
#include "protobuf/draw3.pb.h"

void Event_HalidomTurntableOpen() { EventPage_Open(SOLO_EVENT_TURN_TABLE_NEW_PLAY); }

void Event_BuyOneGiveOneRefresh() { EventPage_Refresh(SOLO_EVENT_TWO_FOR_ONE_PKG); }

// Leaves the way into the event to Event_GotoByType, as Event_GetWorldCupDetail does, whereas the
// other openers call EventPage_Open directly.
void Event_SummerPartyOpenReq() { Event_GotoByType(SOLO_EVENT_FLIP_BRAND); }
void Event_SummerPartyRefreshPoint() { EventPage_Refresh(SOLO_EVENT_FLIP_BRAND); }

void Event_DiamondShopOpen_Refresh() { EventPage_Refresh(SOLO_EVENT_EXCHANGE_1); }
// Fills the field that Paint in DiamondStore.cpp lists, so the next painting shows the new store.
void Event_DiamondShop_SetMsg(Held<protocol::ProExchangeStoreList> store) {
  Event_EditData(SOLO_EVENT_EXCHANGE_1).store = store;
}
Held<protocol::ProExchangeStoreList> Event_DiamondShop_GetMsg() { return Event_Data(SOLO_EVENT_EXCHANGE_1).store; }

void Event_GiftOpen() { EventPage_Open(SPECIAL_EVENT_GIFT); }
void Event_GiftRefresh() { EventPage_Refresh(SPECIAL_EVENT_GIFT); }
void Event_GiftItemOpen() { EventPage_Open(SOLO_EVENT_ITEM); }
void Event_GiftItemRefresh() { EventPage_Refresh(SOLO_EVENT_ITEM); }

void Event_LordSkillShopOpen() { EventPage_Open(SOLO_EVENT_GOD_SKILL_SHOP); }

void Event_LuckyCatOpen() { EventPage_Open(SOLO_EVENT_LUCKYCAT); }

void Event_GetWorldCupDetail() { Event_GotoByType(SPECIAL_EVENT_GAMBLE_WORLDCUP); }
void Event_WorldCupRefresh() { EventPage_Refresh(SPECIAL_EVENT_GAMBLE_WORLDCUP); }

// Carries no event type, unlike its neighbours, which are tied to SOLO_EVENT_NEW_TITAN.
void Event_TitanFete_RewardAnimEnd() { Draw_WasShown(); }
void Event_TitanFete_Refresh() { EventPage_Refresh(SOLO_EVENT_NEW_TITAN); }
void Event_TitanFete_SetMsg(Held<protocol::TurntableList> draws) { Event_EditData(SOLO_EVENT_NEW_TITAN).wheel = draws; }
Held<protocol::TurntableList> Event_TitanFete_GetMsg() { return Event_Data(SOLO_EVENT_NEW_TITAN).wheel; }
// The draws and the store of this event are separate fields: setting one leaves the other
// untouched.
void Event_TitanFete_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store) {
  Event_EditData(SOLO_EVENT_NEW_TITAN).store = store;
}
Held<protocol::ProExchangeStoreList> Event_TitanFete_GetExchangeMsg() { return Event_Data(SOLO_EVENT_NEW_TITAN).store; }

// Works for whichever type the caller passes; the header supplies SPECIAL_EVENT_TURN_TABLE if
// there is none.
void Event_TurntableTaskRefresh(int eventType) { EventPage_Refresh(eventType); }
// A change of page and a change of the boxes both lead to the same refresh, so altering
// Event_TurntableRefresh affects both.
void Event_TurntableChangePage() { Event_TurntableRefresh(); }
void Event_TurnTableBoxRefresh() { Event_TurntableRefresh(); }
void Event_TurntableGoNext() { Wheel_GoNext(); }
void Event_TurntableEnd() { Wheel_End(); }
// The steps and the end of the movement go to the wheel, but the resting light is a matter of
// painting, so this asks for a partial refresh.
void Event_TurntableParEnd() { Event_TurntableRefreshPar(kLightRests); }
// The wheel and the quests of this event share one page, which is why this and the next function
// do the same.
void Event_TitanTurntableRefresh() { EventPage_Refresh(SOLO_EVENT_TITAN_TURN); }
void Event_TitanTurntableTaskRefresh() { EventPage_Refresh(SOLO_EVENT_TITAN_TURN); }
bool Event_TitanTurntableHasFinish() { return Quest_CanClaim(SOLO_EVENT_TITAN_TURN); }
void Event_TitanTurntable_SetTurntableListMsg(Held<protocol::TurntableList> wheel) {
  Event_EditData(SOLO_EVENT_TITAN_TURN).wheel = wheel;
}
Held<protocol::TurntableList> Event_TitanTurntable_GetTurntableListMsg() { return Event_Data(SOLO_EVENT_TITAN_TURN).wheel; }
// Returns a reference into the event's message, not a Held as the other getters do. Use it at once
// or copy it, as it must not outlive that message. No setter here fills this field.
const PrizeChests& Event_TitanTurntable_GetTurntableChestsMsg() {
  return Event_Data(SOLO_EVENT_TITAN_TURN).chests->chests();
}
void Event_TitanTurntable_SetMsg(Held<protocol::TurntableQuestList> quests) {
  Event_EditData(SOLO_EVENT_TITAN_TURN).quests = quests;
}
Held<protocol::TurntableQuestList> Event_TitanTurntable_GetMsg() { return Event_Data(SOLO_EVENT_TITAN_TURN).quests; }

void EventValueGiftRefresh() { EventPage_Refresh(SOLO_EVENT_PKG_1); }
