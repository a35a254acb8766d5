/*
 * Forwards calls made under fixed names to the shared event code, with the event type filled in.
 * Setters hand a server message to Event_Keep along with its command and the EventData field meant
 * for it, and getters read such fields back through Event_Data. Refresh functions named after one
 * part of a page pass no part on, so they end in the same call as the general refresh of that
 * event. The pack store and prayer functions delegate to PackStore.h and Draws.h in the same way.
 */
#include "event/festival/ForOutside.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "event/Donation.h"
#include "event/Draws.h"
#include "event/EventPage.h"
#include "event/EventTabs.h"
#include "event/QuestGrid.h"
#include "event/Quests.h"
#include "event/festival/Anniversary.h"
#include "event/festival/BlackFriday.h"
#include "event/festival/Flower.h"
#include "event/festival/PackStore.h"
#include "event/festival/PackageQuests.h"
#include "event/festival/SignIn.h"
#include "event/festival/ThanksGivenDay.h"
#include "protobuf/event.pb.h"

// Does nothing unless the event is present and its message is held, so a call that comes too early
// has no effect.
void Event_VarnianBirthday2020_OpenPage() {
  if (Event_HasEventByType(SOLO_EVENT_ANNIVERSARY) && Event_VarnianBirthday2020_GetMsg())
    EventPage_Open(SOLO_EVENT_ANNIVERSARY);
}
void Event_VarnianBirthday2020_Refresh() { EventPage_Refresh(SOLO_EVENT_ANNIVERSARY); }

// These three names all act on SOLO_BATTLE_PASS, so they share one set of quests and one page.
bool Event_CastleSkinCommon_HasFinish() { return Quest_CanClaim(SOLO_BATTLE_PASS); }
void Event_CastleSkinCommon_Refresh() { EventPage_Refresh(SOLO_BATTLE_PASS); }
void Event_CastleSkinCommon_RefreshAward() { EventPage_Refresh(SOLO_BATTLE_PASS); }

void Event_BlackFriday_Refresh() { EventPage_Refresh(SOLO_EVENT_BLACK_FRIDAY); }

// The second test reads the quest list that Event_Christmas2019_SetMsg stores, so the page stays
// closed until that list has come.
void Event_Christmas2019_OpenPage() {
  if (Event_HasEventByType(SOLO_EVENT_DONATE) && Event_Christmas2019_GetMsg()) EventPage_Open(SOLO_EVENT_DONATE);
}
void Event_Christmas2019_Refresh() { EventPage_Refresh(SOLO_EVENT_DONATE); }
// Replaces the earlier list of claimed quests instead of adding to it. It is stored before the
// refresh so that the repaint can see it, and the refresh carries the reward command, unlike the
// plain one above.
void Event_Christmas2019_PlayFinishQuestEff(const std::vector<int>& quests) {
  Event_EditData(SOLO_EVENT_DONATE).claimed = quests;
  EventPage_Refresh(SOLO_EVENT_DONATE, TURNTABLE_QUEST_REWARD_ACK);
}
// Either source is enough; the donation rewards are checked only if no quest can be claimed.
bool Event_Christmas2019_HasFinish() { return Quest_CanClaim(SOLO_EVENT_DONATE) || Donation_CanClaim(SOLO_EVENT_DONATE); }

Held<protocol::TurntableQuestList> Event_Christmas2019_GetMsg() { return Event_Data(SOLO_EVENT_DONATE).quests; }
// These items are held under SOLO_EVENT_REBEL_TO_RES, not under the donation event that the
// neighbouring functions use.
Held<protocol::RepeatedItemInfo> Event_Christmas2019_GetChristmasResItemMsg() {
  return Event_Data(SOLO_EVENT_REBEL_TO_RES).items;
}
// The member pointer selects the field that receives the message, and the command names the
// response it stands for. The two setters below differ only in this pair.
void Event_Christmas2019_SetMsg(Held<protocol::TurntableQuestList> quests) {
  Event_Keep(SOLO_EVENT_DONATE, TURNTABLE_QUEST_LIST_NTF, &EventData::quests, std::move(quests));
}
void Event_Christmas2019_SetRewardMsg(Held<protocol::EventDonateInfo> donation) {
  Event_Keep(SOLO_EVENT_DONATE, DONATE_EVENT_INFO_ACK, &EventData::donation, std::move(donation));
}
void Event_Christmas2019_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store) {
  Event_Keep(SOLO_EVENT_DONATE, EXCHANGE_STORE_LIST_ACK, &EventData::store, std::move(store));
}
void Event_Christmas2019_TabToRewardPage() {
  EventTabs_Choose(UI_GetPageLayerByName("UI/Event_Christmas2019"), SOLO_EVENT_DONATE, 2);
}
void Event_Christmas2019_TabToExchangePage() {
  EventTabs_Choose(UI_GetPageLayerByName("UI/Event_Christmas2019"), SOLO_EVENT_DONATE, 3);
}
void Event_Christmas2019_OpenQuestDetail(int quest) { QuestDetail_Open(SOLO_EVENT_DONATE, quest); }
Held<protocol::EventDonateInfo> Event_Christmas2019_GetRewardMsg() { return Event_Data(SOLO_EVENT_DONATE).donation; }
Held<protocol::ProExchangeStoreList> Event_Christmas2019_GetExchangeMsg() { return Event_Data(SOLO_EVENT_DONATE).store; }
// The five functions from here on are equivalent: whichever part is named, the whole donation
// event is refreshed.
void Event_Christmas2019_RefreshTab() { Event_Christmas2019_Refresh(); }
void Event_Christmas2019_RefreshAwardBoxPar() { Event_Christmas2019_Refresh(); }
void Event_Christmas2019_RefreshTask() { Event_Christmas2019_Refresh(); }
void Event_Christmas2019_RefreshReward() { Event_Christmas2019_Refresh(); }
void Event_Christmas2019_RefreshExchange() { Event_Christmas2019_Refresh(); }

void EventFlower_ChangePage() { EventFlower_Refresh(); }
void EventFlower_BoxRefresh() { EventFlower_Refresh(); }
void EventFlower_TaskRefresh() { EventFlower_Refresh(); }
bool EventFlower_QuestHasFinish() { return Quest_CanClaim(SOLO_EVENT_FLOWER); }
void EventFlower_QuestRedPointReresh() { EventFlower_Refresh(); }

void EventSend_Refresh() { EventPage_Refresh(SOLO_EVENT_SEND); }
void EventSend_BoxRefresh() { EventPage_Refresh(SOLO_EVENT_SEND); }

// Needs only the event itself; unlike Event_Christmas2019_OpenPage, it does not test for data that
// has already arrived.
void Event_GurbanFestival_OpenPage() {
  if (Event_HasEventByType(SOLO_EVENT_GUERBANG_2020)) EventPage_Open(SOLO_EVENT_GUERBANG_2020);
}
void Event_GurbanFestival_Refresh() { EventPage_Refresh(SOLO_EVENT_GUERBANG_2020); }

void Event_GurbanFestival_SetMsg(Held<protocol::SimpleUserList> players) {
  Event_Keep(SOLO_EVENT_GUERBANG_2020, SEND_LIST_ACK, &EventData::players, std::move(players));
}
// A null message is dropped, so the donation data stored earlier stays in place.
void Event_GurbanFestival_SetRewardMsg(Held<protocol::EventDonateInfo> donation) {
  if (donation) Event_Keep(SOLO_EVENT_GUERBANG_2020, DONATE_EVENT_INFO_ACK, &EventData::donation, std::move(donation));
}
void Event_GurbanFestival_SetExchangeMsg(Held<protocol::ProExchangeStoreList> store) {
  Event_Keep(SOLO_EVENT_GUERBANG_2020, EXCHANGE_STORE_LIST_ACK, &EventData::store, std::move(store));
}

// The set is built on the first call and lives until the program ends, so callers may keep the
// reference.
const std::set<int>& Event_GurbanFestival_GetCommonExchangeItemID() {
  static const std::set<int> items{4114, 4125};
  return items;
}
// The 3 matches kStore in Gurban.cpp, where tabs count from 1. If the tabs there change order,
// this number has to follow.
void Event_GurbanFestival_TabToExchangePage() {
  EventTabs_Choose(UI_GetPageLayerByName("UI/Event_GurbanFestival"), SOLO_EVENT_GUERBANG_2020, 3);
}
// Uses the same check that Gurban.cpp registers as hasReward, so both give the same answer.
bool Event_GurbanFestival_HasFinish() { return Donation_CanClaim(SOLO_EVENT_GUERBANG_2020); }
Held<protocol::EventDonateInfo> Event_GurbanFestival_GetRewardMsg() { return Event_Data(SOLO_EVENT_GUERBANG_2020).donation; }
Held<protocol::ProExchangeStoreList> Event_GurbanFestival_GetExchangeMsg() {
  return Event_Data(SOLO_EVENT_GUERBANG_2020).store;
}
void Event_GurbanFestival_RefreshAwardBoxPar() { Event_GurbanFestival_Refresh(); }
void Event_GurbanFestival_RefreshSendGift() { Event_GurbanFestival_Refresh(); }
void Event_GurbanFestival_RefreshReward() { Event_GurbanFestival_Refresh(); }
void Event_GurbanFestival_RefreshExchange() { Event_GurbanFestival_Refresh(); }

// Passing true opens the page even when there are no packs. A nonzero list in the functions below
// replaces the event's own list, while 0 brings the event's own back.
void Event_SummerPartyStoreOpen() { Event_PackageOpen(true); }
void Event_GurbanStoreOpen() { Event_PackageOpen(true); }
void Event_RuneWheelOpen(int list) { Event_PackageOpen(true, list); }
void Event_DragonStoreOpen(int list) { Event_PackageOpen(true, list); }
// The argument selects nothing here: the page keeps the list that was chosen when it was opened.
void Event_PackageInit(int list) { Event_PackageRefresh(list); }
bool Event_PackageHasReward() { return Quest_CanClaim(SOLO_EVENT_PAYDAYS); }

void Event_NewUserTaskRefresh() { EventPage_Refresh(SOLO_EVENT_LEVEL_UP); }
// The type comes from g_eventEventDetail, which must therefore hold an event when this is called.
void Event_TotalPayInit() { EventPage_Refresh(g_eventEventDetail->info().type()); }
// No event type is passed in these three functions, because the quest carries its own.
void Event_NewResearchRefreshData(const protocol::TurntableQuest& quest) { Event_TurntableQuestNtf(quest); }
void Event_PackageMissionRefreshData(const protocol::TurntableQuest& quest) { Event_TurntableQuestNtf(quest); }
void Event_TotalPayMissionRefreshData(const protocol::TurntableQuest& quest) { Event_TurntableQuestNtf(quest); }

void Event_Signin_RefreshAward() { EventPage_Refresh(SOLO_EVENT_FESTIVAL_1); }
void Event_Signin_ExchangeShopRefresh() { EventPage_Refresh(SOLO_EVENT_FESTIVAL_1); }
void Event_Signin_UpdateExchangeInfo() { EventPage_Refresh(SOLO_EVENT_FESTIVAL_1); }

Held<protocol::ProExchangeStoreList> Event_ThanksGivenDay_GetExchangeMsg() {
  return Event_Data(SPECIAL_EVENT_THANKS_GIVING).store;
}
// Reports that the prizes have been shown; isBtnCouldClick below asks the same draw code whether
// the draw is over.
void Event_ThanksGivenDay_RewardAnimEnd() { Draw_WasShown(); }
// Both arguments are ignored, so the answer is the same for one prayer or ten and for whichever
// prayer is meant.
bool isBtnCouldClick(bool, int) { return Draw_IsOver(); }
void Event_ThanksGivenDay_RefreshTab() { Event_ThanksGivenDay_Refresh(); }
void Event_ThanksGivenDay_RefreshExchange() { Event_ThanksGivenDay_Refresh(); }
void Event_ThanksGivenDay_RefreshReward() { Event_ThanksGivenDay_Refresh(); }
void Event_ThanksGivenDay_RefreshPray() { Event_ThanksGivenDay_Refresh(); }
