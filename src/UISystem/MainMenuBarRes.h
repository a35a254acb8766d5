#pragma once
#include <cstdint>

#include "host/Widget.h"

// The player's amount of a resource (RES_...), and the icon and the number that show it in the main menu bar, while the
// bar is open.
int64_t CommUIFunc_GetResNumByResType(int resType);
zgame::Node CommUIFunc_GetMainMenuBarResIconUI(int resType);
zgame::TextBMFont CommUIFunc_GetMainMenuBarResNumUI(int resType);
zgame::Point CommUIFunc_GetMainMenuResScreenPositionByResType(int resType);  // of its icon; (0, 0) without one

// Some features paint their button of the bar themselves (Enum/MenuBar.h).
void MenuButton_Show(int button, bool show);
void MenuButton_Mark(int button, bool red);  // something new waits behind it
