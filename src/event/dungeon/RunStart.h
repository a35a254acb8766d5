#pragma once
#include <string>

#include "host/Widget.h"

// With whom a run begins, and under which god's buff. There is no way back from this page.
void Event_RoguelikeMain_OpenStartChoosePage();
void Event_RoguelikeMain_ResetStartPage();
void Event_RoguelikeMain_RefreshStartPageStep(const zgame::Text& hint);  // what is still to choose
std::string Event_RoguelikeMain_GetStarNumByIndex(int stars);            // a picture
void RunStart_Refresh();                                                 // a run that has begun needs it no more
