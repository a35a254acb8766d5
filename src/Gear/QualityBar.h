#pragma once
#include <functional>

#include "UISystem/UIManager.h"

// The six qualities as buttons of a page, Quality1 to Quality6. Each has a mark when it is Chosen, and one that blinks
// while a piece of it is InForge.
void ShowQualities(const Page& page, int chosen, int inForge, std::function<void(int quality)> choose);
