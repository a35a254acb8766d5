#pragma once
#include "host/Widget.h"

// The window about an item that stands for a titan: whether the player owns the titan, and its bonuses at the highest star.
void Util_ShowTitanItemInfoStr(const zgame::Node& beside, int itemId);
