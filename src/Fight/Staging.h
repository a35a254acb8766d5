#pragma once
#include "Enum/Fight.h"
#include "host/Army.h"

// Shows a battle on the map. An army that is already there gets the battle's data, otherwise both armies are created.
// Returns false if the battle can't be shown. In a replay, the armies don't attack by themselves: they become the current
// fighters, which the replay controls.
bool FightFunction_CreateFightByNetData(int armyID, const zgame::CFightData& fight, bool checkPosition = true,
                                        bool replay = false, int show = PERSONARENA_SHOW_ALL);
bool FightFunction_CreateADByNetData(int armyID, const zgame::CFightData& fight, bool replay = false,
                                     int show = PERSONARENA_SHOW_ALL);
void FightFunction_CheckArmyFightPos(zgame::CArmy army, const zgame::CFightData& fight);

// The armies of the last replay. The defender is empty in a replay without one.
void FightFunction_ClearCurFighter();
zgame::CArmy FightFunction_GetCurAttacker();
zgame::CArmy FightFunction_GetCurDefender();
