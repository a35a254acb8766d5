#pragma once
#include <vector>

#include "UISystem/UIManager.h"
#include "host/Held.h"

namespace protocol {
class RepeatedItemInfo;
class TurntableQuestList;
}  // namespace protocol

// Functions that only external pages call. Our own code uses EventPage.h, EventData.h and Quests.h instead.

void Event_SuperHighMonumentCanyon_OpenReq();
void Event_SuperHighMonumentCanyon_OpenPage();
void Event_SuperHighMonumentCanyon_Refresh();
void Event_SuperHighMonumentCanyon_RefreshTab();
void Event_SuperHighMonumentCanyon_RefreshPage1();
void Event_SuperHighMonumentCanyon_RefreshPage2();
Held<protocol::TurntableQuestList> Event_SuperHighMonumentCanyon_GetQuestMsg();
void Event_SuperHighMonumentCanyon_SetQuestMsg(Held<protocol::TurntableQuestList> quests);
bool Event_SuperHighMonumentCanyon_HasFinish();  // returns whether a quest can be claimed

void Event_GoldenAge_SetMsg(Held<protocol::TurntableQuestList> record);
void Event_GoldenAge_Refresh();
void Event_GoldenAge_RefreshAward();
void Event_GoldenAge_PlayFinishQuestEff(const std::vector<int>& quests);
void Event_GoldenAge_OpenQuestDetail(int quest);
// Refresh the red dots of the tabs. The parameter is ignored: all open pages of the event are refreshed.
void Event_GoldenAge_RefreshAwardBoxPar(const Page& page = {});
void Event_GoldenAge_RefreshAwardBoxPar2(const Page& page = {});
void Event_GoldenAge_RefreshAwardBoxPar3(const Page& page = {});
void Event_GoldenAge_RefreshSpecialPriorityReaPoint(const Page& page = {});
void Event_GoldenAge_RefreshTab3SpecialPriorityReaPoint(const Page& page = {});

void Event_DefeatXerxes_SetEventInfo(Held<protocol::RepeatedItemInfo> loot);
void Event_DefeatXerxes_Open();
void Event_DefeatXerxes_RefreshPage(const Page& page = {});

void Event_SevenDaysMissions();  // opens the page
void Event_RefreshCurrActive7DaysTab();
void Event_SevenDaysRedPoint();
void Event_SevenDaysTabRedPoint();
void Event_RefreshRedPoint();
