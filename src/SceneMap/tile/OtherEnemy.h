#pragma once

// The page of a special enemy (OTHER_ENEMY_TYPE_...): the world boss, an invasion camp, temple guards, or monsters that
// occupy a resource. It shows the enemy that is selected on the map when it opens.
void WorldmapBuilding_OpenOtherEnemyPage(int kind, int monster);
void WorldmapBuilding_RefreshOtherEnemyPage(int kind, int monster);  // only if the page shows this enemy
void WorldmapBuilding_CloseOtherEnemyPage();
