/*
 * Fetches the record of a hero battle and plays it back. The request remembers where the player
 * is; the answer stores the record and starts the load. On entry the armies are created and every
 * turn is turned into timed key frames, then the start effect leads to the battle bar and the
 * playback. Leaving goes back to the city or the map, where the source page is shown again. One
 * shared state carries all this from step to step.
 */
#include "generalbattle/Replay.h"

#include "Enum/Actor.h"
#include "Enum/Cmd.h"
#include "Enum/Fight.h"
#include "Enum/GameState.h"
#include "Enum/Page.h"
#include "UISystem/Effect.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "core/Schedule.h"
#include "core/Sound.h"
#include "core/Waiting.h"
#include "gamestate/Load.h"
#include "gamestate/MainCityState.h"
#include "gamestate/WorldMapState.h"
#include "generalbattle/Battle.h"
#include "host/GameLogic.h"
#include "host/calls.h"
#include "outside/Loading.h"

using zgame::CHeroArmy;
using zgame::CHeroBattle;
using zgame::CHeroTeam;

namespace {
// Lives from the request until the player is back. Leave clears only the record and the armies,
// because the source page is still needed once the next state has loaded.
struct State {
  Wanted m_recordRequest;
  // Null while no replay is loaded; the functions for the end of the battle test this.
  Held<protocol::RPGTurnFightCinematic> m_recordplayNetData;
  std::vector<CHeroArmy> m_RecordPlayArmyList;

  // Where the player returns after the replay.
  int m_sourceStateType = enGameState_MainCity;
  std::string m_sourcePageName;
  Action m_sourceFunc;
  zgame::Tile m_sourceTile;  // the middle of the visible part of the world map
} state;

CHeroBattle& Battle() { return CHeroBattle::GetInstance(); }

// The first section of the record is the scene, the others are the turns.
const protocol::FightInitScence& Scene() {
  // An empty record gives a default scene, so callers always get a valid reference.
  return state.m_recordplayNetData->list_size() ? state.m_recordplayNetData->list(0).scence()
                                                : protocol::FightInitScence::default_instance();
}
}  // namespace

void gamestate_recordplaystate_ReqFightCinematicBy(int64_t fightID, const std::string& page, Action then) {
  if (fightID <= 0) return;
  // The source is noted now, not when the answer arrives, because the load will replace the
  // current state and map.
  state.m_sourceStateType = GetGameLogicManager().GetCurrentStateType();
  state.m_sourcePageName = page;
  state.m_sourceFunc = std::move(then);
  state.m_sourceTile = GetGameLogicManager().GetCurGameMapLevel().GetCurCenterTilePos();
  protocol::RPGFightCinematicReq request;
  request.set_fightid(static_cast<int>(fightID));
  Request(RPG_TURN_CINEMATIC_REQ, request, state.m_recordRequest);
}

// Plays the record if it contains a turn. The page to which the player returns stays open meanwhile.
void gamestate_recordplaystate_FightScenceAck(Held<protocol::RPGTurnFightCinematic> record) {
  // Ignores an answer that nobody waits for. A record needs at least two sections, the scene and
  // one turn.
  if (!Answered(state.m_recordRequest) || record->list_size() < 2) return;
  state.m_recordplayNetData = std::move(record);
  // Must precede the load, so that the page survives it. gamestate_recordplaystate_ResetSourcePage
  // removes the flag again.
  UI_GetPageLayerByName(state.m_sourcePageName).addSubFlag(EUIWidgetFlag_NotCloseAnyWay);
  Loading_MistClose(gamestate_Start_load_RecordPlay, 0.60, 1.22);
}

// ---- Adding the turns to the battle

namespace {
constexpr int kTurn = 500;  // milliseconds

// Adds everything that happens in one turn at the same moment: turn 3 is placed at 1500 ms.
void AddTurn(const protocol::RPGTurnFightSection& turn) {
  const int ms = turn.turn() * kTurn;
  for (const auto& target : turn.synctarget().list()) Battle().AddTarget(ms, target.objectid(), target.targetobjectid());
  for (const auto& hero : turn.synchp().herolist()) Battle().AddSyncHP(ms, hero.objectid(), hero.curhp());
  for (const auto& hero : turn.syncbuff().list()) {
    const CHeroTeam team = Battle().GetTeamByObjectID(hero.objectid());
    // Buffs of an object without a team in this battle are skipped.
    if (!team) continue;
    for (const auto& buff : hero.bufflist()) {
      if (buff.addflag()) Battle().AddAddBuff(ms, team, buff.objectid(), buff.buffid(), buff.bufflv());
      else Battle().AddRemoveBuff(ms, team, buff.buffid());
    }
  }
  for (const int objectID : turn.actives().activelist()) Battle().AddActive(ms, objectID);
  for (const auto& action : turn.actions().actionlist()) Battle().AddSkillAction(ms, action.objectid(), action.skillid());
}

// The armies come first, because AddTurn looks up teams by their object IDs.
void CreateArmies() {
  state.m_RecordPlayArmyList = CreateBattleArmies(Scene());
  for (CHeroArmy& army : state.m_RecordPlayArmyList) {
    // The scene's coefficients for damage and healing apply to the player's side only.
    if (army.GetTeamFlag() == enTeamFlag_enemy) continue;
    army.SetExtendParams(enArmyExtendParams_DamageCoe, Scene().damagecoe());
    army.SetExtendParams(enArmyExtendParams_CureCoe, Scene().curecoe());
  }
  // Starts at 1, because section 0 is the scene.
  for (int i = 1; i < state.m_recordplayNetData->list_size(); ++i) AddTurn(state.m_recordplayNetData->list(i));
  // Sorted once, after the frames of all turns have been added.
  Battle().SortAllTeamsKeyFrame();
}

void Resume() { gamestate_generalbattlestate_DealPause(RPG_FIGHT_CONTINUE); }
void OpenPausePage() {
  OpenBattlePausePage(gamestate_recordplay_FightLeave, Resume);
  gamestate_generalbattlestate_DealPause(RPG_FIGHT_PAUSE);
}
}  // namespace

void gamestate_recordplaystate_Enter() {
  CreateArmies();
  OpenBattleBar(Scene(), true, OpenPausePage);
  Util_PlayMusic("BGM_Battle.mp3", true);
}

// Plays the start effect. Its end calls gamestate_showRecordPlayMenuBarEnter by name, so that
// function must keep its name in step with this one.
void gamestate_startShowRecordPlayMenuBarEnterEffect() {
  WaitingConnnect_End(kCityLoadLock);  // this replay may have interrupted a load of the city, which blocks touches
  UI_PlayEffect(UI_GetNode(UI_GetPageLayerByName(BattleBar::kPage), BattleBar::kStartEffect), "UI_generalfight_start.bin")
      .AddParticleEndEvent(NAME(gamestate_showRecordPlayMenuBarEnter));
}

void gamestate_showRecordPlayMenuBarEnter() {
  if (!SlideInBattleBar(Scene())) return;
  // The panel is refreshed only when the record has exactly two armies.
  if (state.m_RecordPlayArmyList.size() == 2) OwnArmyOf(state.m_RecordPlayArmyList).RefreshHeroPanelService();
  Battle().PlayRecord();
}

// ---- The end

void gamestate_recordplaystate_OpenFightResultPage() {
  // This runs from a schedule. If the player has left meanwhile, the record is gone and no result
  // must appear.
  if (!state.m_recordplayNetData) return;
  const auto& turns = state.m_recordplayNetData->list();
  ShowBattleResult(
      turns.rbegin()->result(),
      {.wonKey = "LC_COMMON_Leave", .won = gamestate_recordplay_FightLeave, .lost = gamestate_recordplay_FightLeave});
}

void gamestate_recordplaystate_FightFinished() {
  if (!state.m_recordplayNetData) return;
  // The bar is locked at once, while the result page follows later through the schedule.
  LockBattleBar();
  AddSchedule(gamestate_recordplaystate_OpenFightResultPage, 2, 0);
}

void gamestate_recordplay_FightLeave() {
  UI_ClosePageLayerByName("UI/GeneralFight_Result");
  // Takes the action out of the state, so that it can't run a second time.
  const Action then = std::exchange(state.m_sourceFunc, {});
  // Any state other than the world map leads back to the city.
  if (state.m_sourceStateType != enGameState_WildMap) {
    if (then) gamestate_maincitystate_SetEnterFunc(then);
    return gamestate_Start_load_MainCity();
  }
  // `then` only runs after a return to the city. On the map, the list of pages that a replay keeps open is cleared instead.
  if (then) gamestate_worldmapstate_SetEnterFunc(UI_ClearSLGFightReivewNotClosePageList);
  // The tile is set before the load starts, so that the map opens where the player was looking.
  GetGameLogicManager().SetEnterWildMapFocusTilePos(state.m_sourceTile.x, state.m_sourceTile.y);
  gamestate_Start_load_WorldMap();
}

// Clearing the record also makes a result page that is still scheduled do nothing.
void gamestate_recordplaystate_Leave() {
  state.m_recordplayNetData = {};
  state.m_RecordPlayArmyList.clear();
  CloseBattleScreen();
}

void gamestate_recordplaystate_ResetSourcePage() {
  // Takes the name out of the state, so a second call does nothing. An empty name means that the
  // request gave no page.
  const std::string name = std::exchange(state.m_sourcePageName, "");
  const Page page = name.empty() ? Page() : UI_GetPageLayerByName(name);
  if (!page) return;
  GetUIManager().SetOnTop(name);
  page.removeSubFlag(EUIWidgetFlag_NotCloseAnyWay);
  page.setVisible(true);
}

MODULE(Features, Replay) {
  UI_ClosePageLayerByName(state.m_sourcePageName);  // it was kept open for the player's return
  // Comes after the page is closed, because it erases the page's name.
  state = {};
  HANDLE(RPG_TURN_CINEMATIC_ACK, gamestate_recordplaystate_FightScenceAck);
}
