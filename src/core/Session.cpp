/*
 * Answers questions about the player's session from two sources. The IDs of battles and temples
 * and the guide flag are plain values that last until a setter changes them, while the account,
 * the war status and the kingdom in view are read from the account data at each call. Nothing here
 * checks an ID that is set.
 */
#include "core/Session.h"

#include "Enum/AccountKey.h"
#include "Enum/GameState.h"
#include "Enum/Relocate.h"
#include "core/Host.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/Kept.h"

namespace {
// Kept after a logout: the next login overwrites the values.
struct State {
  // 0 stands for no server or temple, and the queries below depend on that.
  int m_topBattleServer = 0, m_seaBattleServer = 0, m_dragonBattleServer = 0;
  int m_topBattleTemple = 0, m_topBattleFightTemple = 0;
};
Kept<State> state;

Kept<bool> isGuideRunning;
}  // namespace

int64_t Util_GetAccountID() { return GetAccountData().GetInt64Param(Account::ID); }

void Util_SetTopBattleServerID(int serverId) { state->m_topBattleServer = serverId; }
int Util_GetTopBattleServerID() { return state->m_topBattleServer; }
void Util_SetSeaBattleServerID(int serverId) { state->m_seaBattleServer = serverId; }
int Util_GetSeaBattleServerID() { return state->m_seaBattleServer; }
bool Util_IsOnSeaBattleServer() {
  const int server = Util_GetSeaBattleServerID();
  // Without the test for 0, an unset battle server would match a location that is 0 as well.
  return server != 0 && server == GetAccountData().GetLocationServerID();
}
void Util_SetDragonBattleServerID(int serverId) { state->m_dragonBattleServer = serverId; }
int Util_GetDragonBattleServerID() { return state->m_dragonBattleServer; }
void Util_SetTopBattleTempleID(int templeId) { state->m_topBattleTemple = templeId; }
int Util_GetTopBattleTempleID() { return state->m_topBattleTemple; }
void Util_SetTopBattleFightTempleID(int templeId) { state->m_topBattleFightTemple = templeId; }
int Util_GetTopBattleFightTempleID() { return state->m_topBattleFightTemple; }

bool Util_IsMineServerRunningZVZ() { return GetAccountData().GetMineServerZVZStatus() == ZVZ_STATUS_RUNNING; }
// Looks at the temple that the player fights for, not at the one he may attack or defend.
bool Util_IsInCrossServerPlayMode() { return Util_IsMineServerRunningZVZ() || Util_GetTopBattleFightTempleID() > 0; }
std::string Util_GetRealNumericKeyName(std::string_view column) {
  // Depends on the kingdom in view, unlike Util_IsMineServerRunningZVZ, so the column can change
  // when the player looks at another kingdom. "Cost" would become "Cost_ZVZ".
  return std::string(column) + (GetAccountData().IsCurrViewServerInZVZ() ? "_ZVZ" : "");
}

bool GameLogic_IsEnterGame() {
  const int scene = GetGameLogicManager().GetCurrentStateType();
  return scene == enGameState_MainCity || scene == enGameState_WildMap;
}
bool Gamelogic_IsGuideRunning() { return *isGuideRunning; }
void Gamelogic_SetRunningGuide(bool running) { isGuideRunning = running; }
