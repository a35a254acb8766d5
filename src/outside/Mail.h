#pragma once
#include <cstdint>

#include "host/Widget.h"

// The player's mails and battle reports.
void Mail_Main_List_InitLimitData();
void Mail_Main_List_ReconnectReqNewMail();  // requests the mails that arrived while the connection was lost
void Mail_Save_List_OpenMailPage();         // opens the list of saved mails
int64_t Mail_Main_GetMailsBySubType(int subType, int floor);  // the mail ID of the report about this tower floor; 0 for none
// Shares the report of a tower floor in the world chat; the server already allows others to read it.
void Mail_TellOfFloor(int64_t mailID);
void Mail_Main_List_EventGoTo(const zgame::Node& button);  // shows the tile in the button's string user data, "x#y#serverID"

// The reports of events (sea battle, dungeon, tower). They have their own list, which is cleared before and after a sea
// battle and at the start of a dungeon run.
void Mail_Combat_ShareCacheList_Open();
int Mail_Main_List_GetShareCacheTotalUnreadCount();
void Mail_Main_List_ClearCacheMailListData();

void Mail_Combat_List_Detail_Fight_ClosePage();
void Mail_Main_List_ClearMailData();
void Mail_Main_List_ClearDataForVMBug();
