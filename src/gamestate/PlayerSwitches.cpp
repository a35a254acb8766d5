/*
 * Gives one set of functions for options that are kept in different places. Music and sound go to
 * CZGUtils, action points and spears to the shared flags behind Util_SetNotFlag, and the red dot
 * and the VIP display to values in this file.
 */
#include "gamestate/PlayerSwitches.h"

#include "Enum/GameState.h"
#include "core/Flags.h"
#include "core/Host.h"
#include "host/GameLogic.h"
#include "host/Kept.h"
#include "host/ZGUtils.h"
#include "outside/MainMenuBar.h"

using namespace zgame;

namespace {
enum : int { kActionPoints = 6, kSpears = 7 };  // positions in g_notFlags

Kept<bool> m_bShowTaskRedBar(true);
Kept<bool> g_vipDisplayEnable(false);  // set at each login
}  // namespace

void Util_SetMusicEnable(bool on) { CZGUtils::SetMusicEnable(on); }
bool Util_IsMusicEnable() { return CZGUtils::IsMusicEnable(); }
void Util_SetSoundEffectEnable(bool on) { CZGUtils::SetSoundEffectEnable(on); }
bool Util_IsSoundEffectEnable() { return CZGUtils::IsSoundEffectEnable(); }

void Util_SetTaskRedBarEnable(bool on) {
  m_bShowTaskRedBar = on;
  // The stored wish and the visible dot can differ. On the world map, switching on stores true but
  // passes false, and Util_IsTaskRedBarEnable still returns true.
  MainMeuBar_ShowTaskRedBar(on && GetGameLogicManager().GetCurrentStateType() != enGameState_WildMap);
}
bool Util_IsTaskRedBarEnable() { return m_bShowTaskRedBar; }

void Util_SetAPEnable(bool on) { Util_SetNotFlag(kActionPoints, on); }
bool Util_IsAPEnable() { return Util_GetNotFlag(kActionPoints); }
void Util_SetSpearEnable(bool on) { Util_SetNotFlag(kSpears, on); }
bool Util_IsSpearEnable() { return Util_GetNotFlag(kSpears); }

void Util_SetVipDisplayEnable(bool shown) { g_vipDisplayEnable = shown; }
bool Util_IsVipDisplayEnable() { return g_vipDisplayEnable; }
