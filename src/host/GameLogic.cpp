/*
 * Switches the game between its states and owns the current map. A requested state waits in m_next
 * until ChangeState leaves the old state, makes the new one current and enters it. Creating a map
 * and returning to the login both go through DeleteLevelMap, because actors, the hero battle and
 * the overall map view live in other objects and must go together with the map. The remaining
 * methods create icons or pass settings on to other parts of the game.
 */
#include "host/GameLogic.h"

#include <utility>

#include "Enum/GameState.h"
#include "host/AccountData.h"
#include "host/ActorManger.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "host/GearSystem.h"
#include "host/HeroBattle.h"
#include "host/Kept.h"
#include "host/Log.h"
#include "host/MapManager.h"
#include "host/OverallMap.h"
#include "host/ProgManager.h"
#include "host/ReplayCalls.h"
#include "host/ResourceDownload.h"
#include "host/TimerManager.h"
#include "host/UIManager.h"
#include "host/ZGUtils.h"
#include "host/calls.h"

namespace zgame {
namespace {
void EnterWorldMap() {
  gamestate_worldmapstate_Enter();
  const CAccountData& account = CAccountData::GetInstance();
  // Asked for only if the player looks at the server on which the city is, not when viewing
  // another one.
  if (account.GetCurrentViewServerID() == account.GetLocationServerID()) CMapManager::GetInstance().RequestMapTempleInfo();
  CZGUtils::CallSendWildMapViewRequest();
}

void EnterOpening() {
  gamestate_beginmapstate_Enter();
  Init_Begin_Scripts();
  Init_Plot_Scripts();
  Run_Begin_FirstFight();
}

void EnterTrailer() {
  gamestate_tailermapstate_Enter();
  Init_Trailer_Scripts();
  Run_Trailer_Start();
}

// Only some states have functions for entering and leaving.
void Enter(int state) {
  switch (state) {
    case enGameState_Logo: return gamestate_logo_Enter();
    case enGameState_Download: return Download_Enter();
    case enGameState_Loading: return gamestate_Load_Enter();
    case enGameState_MainCity: return gamestate_maincitystate_Enter();
    case enGameState_WildMap: return EnterWorldMap();
    case enGameState_BeginMap: return EnterOpening();
    case enGameState_GeneralBattle: return gamestate_generalbattlestate_Enter();
    case enGameState_MapTrailer: return EnterTrailer();
    case enGameState_Recorder: return gamestate_recordplaystate_Enter();
    case enGameState_SLGBattle: return wildPVPFight_ExcuteStartFight();
    case enGameState_TaskBoss: return TaskFight_ExcuteStartFight(8, 10, 12, 10);
  }
}

// Covers the same states as Enter, so a new state with both functions needs a case in each. Before
// the first change, the state is enGameState_NULL, which has no case, so nothing is left.
void Leave(int state) {
  switch (state) {
    case enGameState_Logo: return gamestate_logo_Leave();
    case enGameState_Download: return Download_Leave();
    case enGameState_Loading: return gamestate_Load_Leave();
    case enGameState_MainCity: return gamestate_maincitystate_Leave();
    case enGameState_WildMap: return gamestate_worldmapstate_Leave();
    case enGameState_BeginMap: return gamestate_beginmapstate_Leave();
    case enGameState_GeneralBattle: return gamestate_generalbattlestate_Leave();
    case enGameState_MapTrailer: return gamestate_tailermapstate_Leave();
    case enGameState_Recorder: return gamestate_recordplaystate_Leave();
    case enGameState_SLGBattle: return wildPVPFight_LeaveSLGBattleState();
    case enGameState_TaskBoss: return TaskFight_LeaveTaskBossState();
  }
}
}  // namespace

CGameLogic& CGameLogic::GetInstance() {
  static Kept<CGameLogic> logic;
  return *logic;
}

// Moves the camera to the requested tile, or to the player's city. A request applies only once.
void CGameLogic::LookAtEntryTile() {
  const CAccountData& account = CAccountData::GetInstance();
  // Tile (0, 0) is a valid request. If either number is negative, the camera goes to the city.
  const bool asked = m_focusX >= 0 && m_focusY >= 0;
  GetCurGameMapLevel().SetToCamera(asked ? m_focusX : account.GetPlayerTilePosX(),
                                   asked ? m_focusY : account.GetPlayerTilePosY(), false);
  SetEnterWildMapFocusTilePos(-1, -1);
}

// Only the last request before ChangeState counts, since each one overwrites m_next.
void CGameLogic::SetNextState(int state) { m_next = state; }
void CGameLogic::SetDefaultLanguage(std::string_view code) { Note("SetDefaultLanguage " + std::string(code)); }

// A request for the current state isn't ignored: the state is left and entered again.
void CGameLogic::ChangeState() {
  if (m_next == enGameState_NULL) return;
  Leave(m_state);
  // The request is cleared before Enter runs. If entering a state requests another one, that
  // request survives and is carried out by the next call.
  m_state = std::exchange(m_next, enGameState_NULL);
  if (m_state == enGameState_WildMap || m_state == enGameState_MapTrailer) LookAtEntryTile();
  Enter(m_state);
}

CGameMapLevel CGameLogic::CreateLevelMap(int kind) {
  // Must come before the creation, because it also resets the actors. In the other order, it would
  // drop the new map.
  DeleteLevelMap();
  m_level = CGameMapLevel::create(kind);
  return GetCurGameMapLevel();
}

void CGameLogic::DeleteLevelMap() {
  m_level = nullptr;  // first, because removing its actors one by one is slow
  CActorManger::GetInstance().Reset();
  CHeroBattle::GetInstance().Clear();
  CZGUtils::GetOverallMapView().CloseOverallViewPage();
}

// Doesn't change the state, so the caller has to request the next one. The requested tile is reset
// too, or the next account would start at a tile chosen by the previous one.
void CGameLogic::ExitGameToLogin() {
  DeleteLevelMap();
  SetEnterWildMapFocusTilePos(-1, -1);
  CAccountData::GetInstance().Clear();
  CProgManager::GetInstance().Clear();
  CTimerManager::GetInstance().Clear();
  CGearSystem::GetInstance().Clear();
}

void CGameLogic::LoadGameConfig() { Note(__func__); }

void CGameLogic::SetUseProGameData(bool use) { CDataManager::GetInstance().SetUseProGameData(use); }

// This is the device's clock, while marches and fights follow ServerTime, so don't compare the
// two.
int64_t CGameLogic::GetTimeInMilliseconds() const { return DeviceTime(); }

Node CGameLogic::GetIconTemplateObj() const {
  ImageView icon = ImageView::create();
  icon.setAnchorPoint(0, 0);
  icon.setContentSize(92, 92);
  return icon;
}
Node CGameLogic::GetConstellationIconObj() const {
  return CUIManger::GetInstance().CreatePageLayer("Host/constellation_icon", false);
}
Node CGameLogic::GetHeadIconObj() const { return CUIManger::GetInstance().CreatePageLayer("Host/head_icon", false); }

void CGameLogic::SetRichtextHyperlinkTouchCallBack(const Node& richText) {
  RichText(richText).addLinkListener(Hyperlinkcmd_Callback);
}

}  // namespace zgame
