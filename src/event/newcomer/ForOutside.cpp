/*
 * Passes calls for four events on to the shared event code, each with its fixed event type.
 * Nothing is kept here: received data goes into the shared event data, and pages are repainted
 * through EventPage_Refresh. A refresh names only the event, not a tab or a red dot, which is why
 * many of these functions have the same body.
 */
#include "event/newcomer/ForOutside.h"

#include "Enum/Cmd.h"
#include "Enum/EventType.h"
#include "event/EventPage.h"
#include "event/QuestGrid.h"
#include "event/Quests.h"

void Event_SuperHighMonumentCanyon_OpenReq() { Event_GotoByType(SOLO_EVENT_BLISS_MONUMENT); }
void Event_SuperHighMonumentCanyon_OpenPage() { EventPage_Open(SOLO_EVENT_BLISS_MONUMENT); }
void Event_SuperHighMonumentCanyon_Refresh() { EventPage_Refresh(SOLO_EVENT_BLISS_MONUMENT); }
void Event_SuperHighMonumentCanyon_RefreshTab() { EventPage_Refresh(SOLO_EVENT_BLISS_MONUMENT); }
void Event_SuperHighMonumentCanyon_RefreshPage1() { EventPage_Refresh(SOLO_EVENT_BLISS_MONUMENT); }
void Event_SuperHighMonumentCanyon_RefreshPage2() { EventPage_Refresh(SOLO_EVENT_BLISS_MONUMENT); }
Held<protocol::TurntableQuestList> Event_SuperHighMonumentCanyon_GetQuestMsg() {
  return Event_Data(SOLO_EVENT_BLISS_MONUMENT).quests;
}
// Fills the same `quests` field that Event_SuperHighMonumentCanyon_GetQuestMsg reads, under the
// command of the quest list.
void Event_SuperHighMonumentCanyon_SetQuestMsg(Held<protocol::TurntableQuestList> quests) {
  Event_Keep(SOLO_EVENT_BLISS_MONUMENT, TURNTABLE_QUEST_LIST_NTF, &EventData::quests, std::move(quests));
}
bool Event_SuperHighMonumentCanyon_HasFinish() { return Quest_CanClaim(SOLO_EVENT_BLISS_MONUMENT); }

// Event_GoldenAge_GetMsg reads this same field, so the tabs and the claim checks of that event see
// the new list.
void Event_GoldenAge_SetMsg(Held<protocol::TurntableQuestList> record) {
  Event_Keep(SOLO_GOLDEN_AGE, TURNTABLE_QUEST_LIST_NTF, &EventData::quests, std::move(record));
}
void Event_GoldenAge_Refresh() { EventPage_Refresh(SOLO_GOLDEN_AGE); }
void Event_GoldenAge_RefreshAward() { EventPage_Refresh(SOLO_GOLDEN_AGE); }
// The claimed quests must be stored before the refresh, so that the painting can find them. The
// refresh also carries the reward command, which sets it apart from the plain refreshes around it.
void Event_GoldenAge_PlayFinishQuestEff(const std::vector<int>& quests) {
  Event_EditData(SOLO_GOLDEN_AGE).claimed = quests;
  EventPage_Refresh(SOLO_GOLDEN_AGE, TURNTABLE_QUEST_REWARD_ACK);
}
void Event_GoldenAge_OpenQuestDetail(int quest) { QuestDetail_Open(SOLO_GOLDEN_AGE, quest); }
void Event_GoldenAge_RefreshAwardBoxPar(const Page&) { EventPage_Refresh(SOLO_GOLDEN_AGE); }
void Event_GoldenAge_RefreshAwardBoxPar2(const Page&) { EventPage_Refresh(SOLO_GOLDEN_AGE); }
void Event_GoldenAge_RefreshAwardBoxPar3(const Page&) { EventPage_Refresh(SOLO_GOLDEN_AGE); }
void Event_GoldenAge_RefreshSpecialPriorityReaPoint(const Page&) { EventPage_Refresh(SOLO_GOLDEN_AGE); }
void Event_GoldenAge_RefreshTab3SpecialPriorityReaPoint(const Page&) { EventPage_Refresh(SOLO_GOLDEN_AGE); }

// Unlike the two setters above, this one fills `items` and not `quests`.
void Event_DefeatXerxes_SetEventInfo(Held<protocol::RepeatedItemInfo> loot) {
  Event_Keep(SOLO_EVENT_XUEXISI, REBEL_TO_RES_ACK, &EventData::items, std::move(loot));
}
void Event_DefeatXerxes_Open() { EventPage_Open(SOLO_EVENT_XUEXISI); }
void Event_DefeatXerxes_RefreshPage(const Page&) { EventPage_Refresh(SOLO_EVENT_XUEXISI); }

void Event_SevenDaysMissions() { EventPage_Open(SOLO_EVENT_CHRISTMAS_SEVEN_DAY); }
void Event_RefreshCurrActive7DaysTab() { EventPage_Refresh(SOLO_EVENT_CHRISTMAS_SEVEN_DAY); }
void Event_SevenDaysRedPoint() { EventPage_Refresh(SOLO_EVENT_CHRISTMAS_SEVEN_DAY); }
void Event_SevenDaysTabRedPoint() { EventPage_Refresh(SOLO_EVENT_CHRISTMAS_SEVEN_DAY); }
void Event_RefreshRedPoint() { EventPage_Refresh(SOLO_EVENT_CHRISTMAS_SEVEN_DAY); }
