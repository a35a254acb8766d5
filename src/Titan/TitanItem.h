#pragma once
#include "host/Widget.h"

// The window about a titan's fragments: whether the player owns the titan, and its bonuses at the highest star.
void Util_ShowTitanItemInfoStr(const zgame::Node& beside, int itemId);
