#pragma once

void GameLevel_SetWildLevelCameraFollowArmyID(int armyID);  // 0: none
