#pragma once
#include <map>
#include <string>

// What guides share with the login.
void Init_All_Cinematic_Function();                               // makes their scripts, once
extern std::map<int, std::string> Cinematic_Alter_PageName_List;  // the page in use, by SEND_SOLDIER_PAGE

void Cinematic_FinishGuide(int guideId);  // tells the server that a guide has ended
