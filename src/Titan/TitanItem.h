#pragma once
#include "host/Widget.h"

// The window that tells of a titan's item: whether the player owns him, and what he gives at his highest star level.
void Util_ShowTitanItemInfoStr(const zgame::Node& beside, int itemId);
