#pragma once
#include <cstdint>

#include "host/Kept.h"

// What the server tells of the player's account, after a login as while he plays. A message with a whole list takes the
// place of what was known, one with a single record changes that record; then the pages that show it are repainted.

void CommMsg_Connection_Load();  // the clock, the end of the second wave, a kick
void CommMsg_Buildings_Load();
void CommMsg_Resources_Load();
void CommMsg_Troops_Load();
void CommMsg_Items_Load();
void CommMsg_Bonuses_Load();
void CommMsg_Player_Load();  // his state, name, power, shield, titles
void CommMsg_Guides_Load();
void CommMsg_Servers_Load();  // what servers allow, and their wars
void CommMsg_Map_Load();

extern Kept<bool> g_bGetBuildInfoMsg;  // a list of buildings has arrived since the game started
extern bool g_isOpenSecondProg;        // the player may build two things at once

// A CLIENT_SWITCH_ is open unless the server has closed it.
int GetClientSwitchValueByKey(int key);

// War between servers. Who invades another server is sent home at the return time, in server milliseconds.
extern int64_t g_ZVZReturnTime;
extern int g_InvaderBackType;  // how he relocates then
extern int g_ZVZPreviewTime;   // days for which the invasion is announced
