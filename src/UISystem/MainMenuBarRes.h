#pragma once
#include <cstdint>

#include "host/Widget.h"

// The player's amount of a resource (RES_...), and the number of the main menu bar that shows it, while the bar is open.
int64_t CommUIFunc_GetResNumByResType(int resType);
zgame::TextBMFont CommUIFunc_GetMainMenuBarResNumUI(int resType);
