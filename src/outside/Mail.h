#pragma once
#include <cstdint>

#include "host/Widget.h"

// The player's mails and battle reports.
void Mail_Main_List_InitLimitData();
void Mail_Main_List_ReconnectReqNewMail();                    // what came while the connection was lost
void Mail_Save_List_OpenMailPage();                           // those that he keeps
int64_t Mail_Main_GetMailsBySubType(int subType, int floor);  // the ID of the report of that tower floor; 0 for none
void Mail_TellOfFloor(int64_t mailID);                        // everybody, now that they may read that report
void Mail_Main_List_EventGoTo(const zgame::Node& button);     // to the tile in the button's text: "x#y#server"

// The reports of a sea battle or a dungeon run.
void Mail_Combat_ShareCacheList_Open();
int Mail_Main_List_GetShareCacheTotalUnreadCount();
void Mail_Main_List_ClearCacheMailListData();

void Mail_Combat_List_Detail_Fight_ClosePage();
void Mail_Main_List_ClearMailData();
void Mail_Main_List_ClearDataForVMBug();
