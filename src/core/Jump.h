#pragma once
#include <string_view>

// Runs a jump command, as the game's tables hold them to tell the player where to go next: a head and its arguments,
// such as "openherohall", "chapter#2" or "showtips#LC_COMMON_Ok". The heads stand in Jump.cpp.
void Util_JumpCmdStr(std::string_view command);
