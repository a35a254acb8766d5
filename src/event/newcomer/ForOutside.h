#pragma once
#include <vector>

#include "UISystem/UIManager.h"
#include "host/Held.h"

namespace protocol {
class RepeatedItemInfo;
class TurntableQuestList;
}  // namespace protocol

// What only pages outside call, under the names by which they do. Our own code says the same with EventPage.h, EventData.h
// and Quests.h.

void Event_SuperHighMonumentCanyon_OpenReq();
void Event_SuperHighMonumentCanyon_OpenPage();
void Event_SuperHighMonumentCanyon_Refresh();
void Event_SuperHighMonumentCanyon_RefreshTab();
void Event_SuperHighMonumentCanyon_RefreshPage1();
void Event_SuperHighMonumentCanyon_RefreshPage2();
Held<protocol::TurntableQuestList> Event_SuperHighMonumentCanyon_GetQuestMsg();
void Event_SuperHighMonumentCanyon_SetQuestMsg(Held<protocol::TurntableQuestList> quests);
bool Event_SuperHighMonumentCanyon_HasFinish();  // a quest

void Event_GoldenAge_SetMsg(Held<protocol::TurntableQuestList> record);
void Event_GoldenAge_Refresh();
void Event_GoldenAge_RefreshAward();
void Event_GoldenAge_PlayFinishQuestEff(const std::vector<int>& quests);
void Event_GoldenAge_OpenQuestDetail(int quest);
// Marks on its tabs. Whatever page is meant, all that are open show them.
void Event_GoldenAge_RefreshAwardBoxPar(const Page& page = {});
void Event_GoldenAge_RefreshAwardBoxPar2(const Page& page = {});
void Event_GoldenAge_RefreshAwardBoxPar3(const Page& page = {});
void Event_GoldenAge_RefreshSpecialPriorityReaPoint(const Page& page = {});
void Event_GoldenAge_RefreshTab3SpecialPriorityReaPoint(const Page& page = {});

void Event_DefeatXerxes_SetEventInfo(Held<protocol::RepeatedItemInfo> loot);
void Event_DefeatXerxes_Open();
void Event_DefeatXerxes_RefreshPage(const Page& page = {});

void Event_SevenDaysMissions();  // opens it
void Event_RefreshCurrActive7DaysTab();
void Event_SevenDaysRedPoint();
void Event_SevenDaysTabRedPoint();
void Event_RefreshRedPoint();
