#pragma once
#include "event/EventPage.h"

namespace protocol {
class ProItemInfo;
class TurntableQuestList;
}  // namespace protocol

// A board of 25 boxes a round. Each inner one is opened for items; a full row or column frees the box at its end, and those
// free the one in the corner. Quests earn the items.
void Event_SuperHighMonumentCanyon_OpenReq();
void Event_SuperHighMonumentCanyon_OpenPage();
void Event_SuperHighMonumentCanyon_Refresh();
void Event_SuperHighMonumentCanyon_RefreshTab();
void Event_SuperHighMonumentCanyon_RefreshPage1();
void Event_SuperHighMonumentCanyon_RefreshPage2();
void Event_SuperHighMonumentCanyon_OpenExgPop(const protocol::ProItemInfo& cost, int box);  // asks whether he pays that

Held<protocol::TurntableQuestList> Event_SuperHighMonumentCanyon_GetQuestMsg();
void Event_SuperHighMonumentCanyon_SetQuestMsg(Held<protocol::TurntableQuestList> quests);
bool Event_SuperHighMonumentCanyon_HasFinish();
