#pragma once
#include <map>
#include <string>

#include "Cinematic/Script.h"
#include "host/Kept.h"

// The scripts of all guides by their numbers. GuideWriter.h tells how they are written.
extern Kept<std::map<int, Script>> g_Guide_Func_ID_tableScriptFuncID;
void Init_All_Cinematic_Function();                               // makes them, once
extern std::map<int, std::string> Cinematic_Alter_PageName_List;  // the page in use, by SEND_SOLDIER_PAGE

void Cinematic_FinishGuide(int guideId);  // tells the server that a guide has ended
