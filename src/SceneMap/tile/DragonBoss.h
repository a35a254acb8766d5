#pragma once

namespace protocol {
class RebelTileDetail;
}

// The page of the dragon, a boss on the world map. A few attacks are free, the others cost an item.
void WorldMapBuilding_OpenDragonEnemyPage(int kind, const protocol::RebelTileDetail& dragon);  // OTHER_ENEMY_TYPE_...
void WorldmapBuilding_RefreshDragonEnemyPage(int kind, const protocol::RebelTileDetail& dragon);
void WorldmapBuilding_CloseDragonEnemyPage();
