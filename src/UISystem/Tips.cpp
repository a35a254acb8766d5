#include "UISystem/Tips.h"

#include "host/Log.h"

void TipsManager_ShowTips(std::string_view text, double) { zgame::Note("tip " + std::string(text)); }
