#pragma once

// The page of an enemy that is no ordinary monster (OTHER_ENEMY_TYPE_...): the boss of the world, the camp of an
// invasion, the guards of a temple. It is about what is tapped on the map as it opens.
void WorldmapBuilding_OpenOtherEnemyPage(int kind, int monster);
void WorldmapBuilding_RefreshOtherEnemyPage(int kind, int monster);  // if it shows that kind
void WorldmapBuilding_CloseOtherEnemyPage();
