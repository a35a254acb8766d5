#pragma once
#include "host/Army.h"

// What an army on a map does next, besides what the host asks (host/calls.h). The server has decided its march and its
// fights; this only shows them, and takes the army off the map when nothing is left to show.
void Army_OrderArmyAttack(zgame::CArmy army, const zgame::CBaseActor& target);  // without a target it goes home
void Army_OrderArmyToSiegeTarget(zgame::CArmy army);                            // whatever stands where it has arrived
bool Army_ScoutTarget(zgame::CArmy army, const zgame::CBaseActor& target);
void Army_DealMarchTimeEndEvent(zgame::CArmy army, bool hasFight, bool canEnter, bool needBack);
void Army_OrderArmyReadyToAttackCity(zgame::CArmy army);
bool Army_SetArmyAttackWayByDefArmy(zgame::CArmy army, const zgame::CArmy& defender, bool toAttackPos);
bool Army_IsAttcker(const zgame::CArmy& army);
bool Army_CheckIsNeedReturn(const zgame::CArmy& army);

int Army_Get_BaseSpeed(const zgame::CArmy& army);  // tiles a second; -1 without an army
// In milliseconds between two tiles; -1: there is no such march.
int64_t Army_CalculateMarchTime(const zgame::CArmy& army, int fromX, int fromY, int toX, int toY);

// The way home
bool Army_AutoCreateMarchBackData(zgame::CArmy army);                    // for an army to which the server told none
zgame::CTeam Army_GetSpecialBackTeam(zgame::CArmy army, int marchFlag);  // who comes home in its place
struct MarchBack {
  bool started = false;
  bool sound = false;  // false: the army has to leave
};
MarchBack Army_ExecuteMarchBackInfo(zgame::CArmy army, bool setTeamPos);  // from where the record says, or where it stands
