#pragma once
#include <functional>

#include "UISystem/UIManager.h"

// Shows the buttons Quality1 to Quality6 of a page. Chosen1 to Chosen6 mark the chosen quality. InForge1 to InForge6 blink
// for the quality `inForge`, which is 0 for none.
void ShowQualities(const Page& page, int chosen, int inForge, std::function<void(int quality)> choose);
