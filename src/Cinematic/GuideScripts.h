#pragma once
#include <map>
#include <string>

// What guides share with the login.
void Init_All_Cinematic_Function();  // makes their scripts, once
extern std::map<int, std::string> Cinematic_Alter_PageName_List;  // the page in use, by SEND_SOLDIER_PAGE

// What somebody in the story says. Texts are keys.
struct GuideSpeech {
  std::string text, image, name;
  bool right = false;  // he stands at the right
};
void Cinematic_OpenTextBox(const GuideSpeech& speech);

void Cinematic_FinishGuide(int guideId);  // tells the server that a guide has ended
