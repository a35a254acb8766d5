#pragma once
#include <string_view>

void TipsManager_ShowTips(std::string_view text, double seconds = 1.5);
