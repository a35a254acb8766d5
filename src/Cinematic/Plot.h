#pragma once
#include <string>

// The story that may follow the opening battle.
void End_Plot_Scripts();    // into the player's city
void Clear_Plot_Scripts();  // he has left it
void Cinematic_func_Plot_Callbacks(const std::string& event);  // of its picture's timeline
