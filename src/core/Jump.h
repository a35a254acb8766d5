#pragma once
#include <string>
#include <string_view>

// Runs a jump command from the game's tables: "openherohall", "chapter#2", "showtips#LC_COMMON_Ok".
void Util_JumpCmdStr(std::string_view command);
