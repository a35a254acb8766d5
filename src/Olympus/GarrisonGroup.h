#pragma once
#include "UISystem/Widgets.h"

namespace protocol {
class TroopGroupDetail;
}

// The details of an army in the garrison: list rows with its heroes, titans and soldiers, below the army's own row.
Layout Olympus_Garrison_GetCacheHeroItem();
Layout Olympus_Garrison_GetCacheTitanItem();
Layout Olympus_Garrison_GetCacheArmyItem();
bool GarrisonGroup_IsOpen(const Node& row);
void GarrisonGroup_Turn(const Node& row, const protocol::TroopGroupDetail& group);  // opens or closes the details
