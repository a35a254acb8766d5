#pragma once
#include <string>

#include "host/Widget.h"

// The page at the start of a dungeon run, where the player chooses a hero and a god's buff. The back key doesn't close it.
void Event_RoguelikeMain_OpenStartChoosePage();
void Event_RoguelikeMain_ResetStartPage();
void Event_RoguelikeMain_RefreshStartPageStep(const zgame::Text& hint);  // shows what the player must choose next
std::string Event_RoguelikeMain_GetStarNumByIndex(int stars);  // returns the name of the picture for a number of stars
void RunStart_Refresh();                                       // closes the page if the run has started
