#pragma once
#include <cstdint>

#include "host/Widget.h"

// The player's resources (RES_...), and the icons and numbers that show them in the main menu bar. The controls are empty
// while the bar is closed.
int64_t CommUIFunc_GetResNumByResType(int resType);
zgame::Node CommUIFunc_GetMainMenuBarResIconUI(int resType);
zgame::TextBMFont CommUIFunc_GetMainMenuBarResNumUI(int resType);
zgame::Point CommUIFunc_GetMainMenuResScreenPositionByResType(int resType);  // of the icon; (0, 0) if there is none

// For features that refresh their own button of the main menu bar (Enum/MenuBar.h).
void MenuButton_Show(int button, bool show);
void MenuButton_Mark(int button, bool red);  // shows or hides the red dot
