// Pauses and resumes a battle. It stops at once, but usually continues only after the server's response.
#include "Enum/Cmd.h"
#include "Enum/Fight.h"
#include "Enum/GameState.h"
#include "UISystem/MessageBox.h"
#include "core/CommonAck.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Packet.h"
#include "generalbattle/Battle.h"
#include "generalbattle/BattleState.h"
#include "generalbattle/Chapter.h"
#include "host/AccountData.h"
#include "host/GameLogic.h"
#include "host/calls.h"
#include "protobuf/login.pb.h"

using zgame::CHeroBattle;

namespace {
constexpr char kPausePage[] = "UI/GeneralFight_Pause";

// Also returns true for a battle that has ended, because the server no longer responds then.
bool NeedsNoServer(bool tellServer) {
  // In these cases pause and resume take effect at once through DealPause instead of waiting for
  // an answer. The result counts from its arrival until gamestate_generalbattlestate_Clear empties
  // it.
  return !tellServer || battle.m_pveFightResult || CHeroBattle::GetInstance().GetIsClientComputeOnly();
}
}  // namespace

// Sends an operation for the current fight, or nothing if there is no fight ID. Only a request to
// continue is tracked in m_resumeRequest, because the battle stands still until its answer comes.
void gamestate_generalbattlestate_RPGFightOperation(int operation) {
  if (!battle.m_pveFightID) return;
  protocol::RPGFightOperation request;
  request.set_fightid(battle.m_pveFightID);
  request.set_userid(GetAccountData().GetPlayerUserID());
  request.set_operate(operation);
  if (operation == RPG_FIGHT_CONTINUE) Request(RPG_SYNC_FIGHT_OPERATE_REQ, request, battle.m_resumeRequest);
  else Packet_Full(RPG_SYNC_FIGHT_OPERATE_REQ, request);
}

void gamestate_generalbattlestate_RPGFightOperationACK(const protocol::RPGFightOperation& answer) {
  // An answer to continue counts only while such a request is open, so a late or repeated one
  // can't restart the battle. Other operations pass without this test.
  if (answer.operate() == RPG_FIGHT_CONTINUE && !Answered(battle.m_resumeRequest)) return;
  // Stays empty if the server sent no time, which differs from 0 milliseconds: DealPause then
  // resumes its own countdown instead of starting a new one.
  std::optional<int64_t> left;
  if (answer.has_fighttime()) left = answer.fighttime();
  gamestate_generalbattlestate_DealPause(answer.operate(), left);
}

// Closes the page and lets the teams move again, but doesn't touch the countdown. DealPause
// handles that.
void gamestate_generalbattleExecuteContinue() {
  UI_ClosePageLayerByName(kPausePage);
  CHeroBattle::GetInstance().SetPVEFightPause(false);
}

// Server answers and local pauses meet here. Operations other than pause and continue change
// nothing.
void gamestate_generalbattlestate_DealPause(int operation, std::optional<int64_t> millisecondsLeft) {
  const TextBMFont countDown = GetCountDown();
  // Without a countdown nothing happens at all: the battle itself is neither paused nor continued.
  if (!countDown) return;
  if (operation == RPG_FIGHT_PAUSE) {
    countDown.stopTimer();
    CHeroBattle::GetInstance().SetPVEFightPause(true);
  }
  if (operation != RPG_FIGHT_CONTINUE) return;
  gamestate_generalbattleExecuteContinue();
  // The server's time replaces the local one: 45500 milliseconds start the countdown at 45.5
  // seconds.
  if (millisecondsLeft) countDown.startTimer(static_cast<double>(*millisecondsLeft) / 1000);
  else gamestate_generalbattlestate_RestartTime();
}

void gamestate_generalbattlestate_pause(bool tellServer) {
  if (!zgame::CZGUtils::CheckIsFightState()) return;
  if (NeedsNoServer(tellServer)) return gamestate_generalbattlestate_DealPause(RPG_FIGHT_PAUSE);
  gamestate_generalbattlestate_RPGFightOperation(RPG_FIGHT_PAUSE);
  // Stops the teams without waiting for the answer. The countdown stops when the answer reaches
  // DealPause.
  CHeroBattle::GetInstance().SetPVEFightPause(true);
}
// Unlike pausing, this changes nothing locally after the request is sent. The battle goes on when
// the server's answer arrives, so it can't run ahead of the server.
void gamestate_generalbattleState_resume(bool tellServer) {
  if (!zgame::CZGUtils::CheckIsFightState()) return;
  if (NeedsNoServer(tellServer)) return gamestate_generalbattlestate_DealPause(RPG_FIGHT_CONTINUE);
  gamestate_generalbattlestate_RPGFightOperation(RPG_FIGHT_CONTINUE);
}

// ---- The page

void OpenBattlePausePage(Action leave, Action resume) {
  enum { kNotice = 83, kLeave = 1057, kLeaveText = 1058, kResume = 138, kResumeText = 139 };
  const Page page = UI_CreatePageLayerByFileName(kPausePage);
  Say(page, kNotice, "LC_MAP_Battle_Pause");
  Say(page, kLeaveText, "LC_COMMON_Leave");
  Say(page, kResumeText, "LC_COMMON_Touch");
  OnTouch(page, kLeave, std::move(leave));
  UI_LeaveOnTouch(page, kResume, std::move(resume));
}

void gamestate_generalbattleClickButtonFightContinue() { gamestate_generalbattleState_resume(); }
void gamestate_generalbattleClickButtonFightExit() {
  // The cancellation goes out while the battle is still current. After that the campaign is
  // pointed at this stage, and the last call starts loading the main city.
  gamestate_generalbattlestate_RPGFightOperation(RPG_FIGHT_CANCEL);
  GeneralBattleChapterDungeon_SetFocusToDungeonId(battle.m_currentBattleDungeonId);
  gamestate_generalbattle_FightLeave();
}
void gamestate_generalbattlestate_OpenInGameMenu() {
  OpenBattlePausePage(gamestate_generalbattleClickButtonFightExit, gamestate_generalbattleClickButtonFightContinue);
  gamestate_generalbattlestate_pause();
}

// ---- The countdown

void gamestate_generalbattlestate_PauseTime() { GetCountDown().stopTimer(); }
// Once a result is there, the countdown must stay stopped, even if a page or an animation ends
// later and asks for it.
void gamestate_generalbattlestate_RestartTime() {
  if (!battle.m_pveFightResult) GetCountDown().resumeTimer();
}
// Running out of time doesn't decide the battle here. The server is told, and the outcome comes
// with its result.
void gamestate_opengeneralbattleTimeEnd() {
  if (!battle.m_pveFightResult) gamestate_generalbattlestate_RPGFightOperation(RPG_FIGHT_CLIENT_TIME_OUT);
}

// ---- The end

void gamestate_generalbattlestate_FightFinished(int) {
  // Does nothing unless the battle is computed on the client. The request for details that follows
  // is skipped if the result has already arrived.
  gamestate_ForceCompleteClientBattle();
  gamestate_generalbattlestate_AskFightDetail();
}

void gamestate_generalbattle_FightError(const std::string& textKey) {
  // Closes an open request to continue even outside the battle state, where the message itself
  // isn't shown.
  Answered(battle.m_resumeRequest);
  if (GetGameLogicManager().GetCurrentStateType() != enGameState_GeneralBattle) return;
  MessageBox_CreateOne(GetGameTextChar(textKey), GetGameTextChar("LC_COMMON_sever_restart_title"),
                       GetGameTextChar("LC_COMMON_Ok"), gamestate_generalbattle_FightLeave);
}

MODULE(Features, BattlePause) {
  HANDLE(RPG_SYNC_FIGHT_OPERATE_ACK, gamestate_generalbattlestate_RPGFightOperationACK);
  Ack_On(RPG_FIGHT_ERROR_NTF, [](const protocol::CommonAckInfo& answer) {
    // A positive code is an error, and its message serves as a text key. Any other code just ends
    // the wait for an answer and closes the pause page.
    if (answer.code() > 0) {
      gamestate_generalbattle_FightError(answer.msg());
      return true;
    }
    Answered(battle.m_resumeRequest);
    UI_ClosePageLayerByName(kPausePage);
    return true;
  });
}
