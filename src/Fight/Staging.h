#pragma once
#include "Enum/Fight.h"
#include "host/Army.h"

// Puts a fight on the map: the army that marched there takes the record, or both armies are made from its sides. False:
// it isn't shown. A replay starts nothing: its armies become the current fighters, which the replay orders about.
bool FightFunction_CreateFightByNetData(int armyID, const zgame::CFightData& fight, bool checkPosition = true,
                                        bool replay = false, int show = PERSONARENA_SHOW_ALL);
bool FightFunction_CreateADByNetData(int armyID, const zgame::CFightData& fight, bool replay = false,
                                     int show = PERSONARENA_SHOW_ALL);
void FightFunction_CheckArmyFightPos(zgame::CArmy army, const zgame::CFightData& fight);

// The armies of the last replay; a replay without a defender has none.
void FightFunction_ClearCurFighter();
zgame::CArmy FightFunction_GetCurAttacker();
zgame::CArmy FightFunction_GetCurDefender();
