#pragma once
#include "host/Army.h"

// Moves the armies on a map, together with the functions that the host calls (host/calls.h). The server has already decided
// marches and battles. These functions only show them, and remove an army when nothing is left to show.
void Army_OrderArmyAttack(zgame::CArmy army, const zgame::CBaseActor& target);  // the army returns if it can't attack
void Army_OrderArmyToSiegeTarget(zgame::CArmy army);  // attacks, scouts or enters the tile where the army has arrived
bool Army_ScoutTarget(zgame::CArmy army, const zgame::CBaseActor& target);
void Army_DealMarchTimeEndEvent(zgame::CArmy army, bool hasFight, bool canEnter, bool needBack);
void Army_OrderArmyReadyToAttackCity(zgame::CArmy army);
bool Army_SetArmyAttackWayByDefArmy(zgame::CArmy army, const zgame::CArmy& defender, bool toAttackPos);
bool Army_IsAttcker(const zgame::CArmy& army);
bool Army_CheckIsNeedReturn(const zgame::CArmy& army);

int Army_Get_BaseSpeed(const zgame::CArmy& army);  // tiles per second; -1 without an army
// Returns the march time between two tiles in ms, or -1 if the army can't march or would need too long.
int64_t Army_CalculateMarchTime(const zgame::CArmy& army, int fromX, int fromY, int toX, int toY);

// The return march
bool Army_AutoCreateMarchBackData(zgame::CArmy army);  // creates the return march that the server hasn't sent
// Returns the team that is shown instead of the army on its return march, such as the wounded. Empty for a normal return.
zgame::CTeam Army_GetSpecialBackTeam(zgame::CArmy army, int marchFlag);
struct MarchBack {
  bool started = false;
  bool sound = false;  // false: there is no army any more
};
// Starts the return march where the army is or, with `setTeamPos`, at the tile in the record.
MarchBack Army_ExecuteMarchBackInfo(zgame::CArmy army, bool setTeamPos);
