#pragma once
#include "UISystem/Widgets.h"

namespace protocol {
class TroopGroupDetail;
}

// What a group of the garrison consists of, below its row.
bool GarrisonGroup_IsOpen(const Node& row);
void GarrisonGroup_Turn(const Node& page, const Node& row, const protocol::TroopGroupDetail& group);  // open, or shut
