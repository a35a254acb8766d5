#pragma once
#include <map>
#include <string>

#include "Cinematic/Script.h"
#include "host/Kept.h"

// The scripts of the guides by guide ID. GuideWriter.h explains how to write them.
extern Kept<std::map<int, Script>> g_Guide_Func_ID_tableScriptFuncID;
void Init_All_Cinematic_Function();  // creates the scripts, only once
// The page that sends marches, by SEND_SOLDIER_PAGE. The server chooses it at login.
extern std::map<int, std::string> Cinematic_Alter_PageName_List;

void Cinematic_FinishGuide(int guideId);  // tells the server that the guide is finished
