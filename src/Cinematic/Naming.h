#pragma once
#include <string>

// The opening scene waits until the server has accepted the player's name.
void Cinematic_func_Begin_SetInputNameSuc(const std::string& name);
