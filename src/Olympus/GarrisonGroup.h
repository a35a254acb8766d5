#pragma once
#include "UISystem/Widgets.h"

namespace protocol {
class TroopGroupDetail;
}

// What a group of the garrison consists of, below its row: rows of its heroes, its titans and its troops.
Layout Olympus_Garrison_GetCacheHeroItem();
Layout Olympus_Garrison_GetCacheTitanItem();
Layout Olympus_Garrison_GetCacheArmyItem();
bool GarrisonGroup_IsOpen(const Node& row);
void GarrisonGroup_Turn(const Node& row, const protocol::TroopGroupDetail& group);  // open, or shut
