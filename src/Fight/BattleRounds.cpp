// Plays the battle of a report: its rounds, its end and its page.
#include <algorithm>

#include "Enum/Page.h"
#include "Fight/ReplayState.h"
#include "Fight/TowerResult.h"
#include "core/Host.h"
#include "core/Schedule.h"
#include "host/AccountData.h"
#include "host/Actions.h"
#include "host/ActorManger.h"
#include "host/GameLogic.h"
#include "host/Log.h"
#include "host/ReplayCalls.h"

namespace {
constexpr char kPage[] = "UI/SLG_Battle_Interface";
constexpr double kUntilResult = 1.75;   // seconds before the result page opens, so that the player sees the last attack
constexpr double kWalkAcross = 5;       // seconds until an army without an opponent has crossed the field
constexpr double kArmyDelay = 2;        // seconds that the armies may need in addition to the report's duration
constexpr double kLongestBattle = 300;  // limit in seconds for any report, because a match may have no button that ends it
constexpr double kSmallestWinnerBar = 0.01;  // the winner's bar is never empty

void Cancel(int& schedule) { RemoveSchedule(std::exchange(schedule, 0)); }
void RunAfter(int& schedule, zgame::Scheduled operation, double seconds) {
  Cancel(schedule);
  schedule = AddSchedule(std::move(operation), seconds, 0);
}

void ShowResultAfter(double seconds) { RunAfter(replay.resultPage, wildPVPFight_ShowFightResult, seconds); }
void EndAfter(double seconds) {
  RunAfter(
      replay.end, [] { gamestate_SLGBatle_FightFinished(0); }, seconds);
}

double Seconds(const protocol::FightReport& report) {
  return std::clamp(static_cast<double>(report.totallast()) / 1000, 0.0, kLongestBattle);
}

// ---- The page

void ShowBar(const Node& panel, int64_t troops, double proportion) {
  const double percent = std::max(GetPreciseDecimal(proportion * 100, 2), 0.0);
  Write(panel, "Troops", GetFormatNumberString(troops, false));
  Write(panel, "Percent", ToText(percent) + "%");
  UI_GetLoadingBar(panel, "Bar").setPercent(percent);
}

void ShowRound() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  const RoundInstantData now = wildPVPFight_GetCurrentRoundInstantData();
  ShowBar(UI_GetNode(page, "Left"), now.leftCurrentTroopCount, now.leftCurrentProportion);
  ShowBar(UI_GetNode(page, "Right"), now.rightCurrentTroopCount, now.rightCurrentProportion);
}

void ShowFighter(const Node& panel, const Fighter& fighter, bool enemy) {
  constexpr Color kEnemy{184, 45, 48}, kOwn{30, 144, 255};
  ShowFace(UI_GetImageView(panel, "Portrait"), fighter);
  Write(panel, "Name", fighter.name);
  UI_GetLoadingBar(panel, "Bar").setColor(enemy ? kEnemy : kOwn);
}

bool IsAttackerEnemy(const protocol::FightReport& report, const Fighter& attacker) {
  if (const int shared = report.reportshareside()) return shared == REPORT_SHARE_SIDE_DEFENDER;
  return attacker.userID != GetAccountData().GetPlayerUserID();
}

// The result page opens by itself. Until then, this page takes all touches and the back key, which would otherwise ask
// whether to leave the game.
void HideSkip() {
  const Page page = UI_GetPageLayerByName(kPage);
  UI_Find(page, "Skip").setVisible(false);
  page.setTouchEnabled(true);
}

void Skip() {
  ShowRound();
  Cancel(replay.nextRound);
  Cancel(replay.end);
  replay.finished = true;
  wildPVPFight_StopFight();
  wildPVPFight_ShowFightResult();
}

// Runs once per second. The first call shows the state at the start of the battle.
void NextRound() {
  if (Match_IsOn()) Match_ShowRound();
  ShowRound();
  if (replay.round >= replay.rounds) Cancel(replay.nextRound);
  ++replay.round;
}
}  // namespace

// Covers the page from which the replay was started, which may still be open.
Page OpenBattlePage(const protocol::FightReport& report, const Fighter& attacker, const Fighter& defender, Action skip) {
  const Page page = UI_OpenFullPageAnew(kPage);
  const bool enemyAttacks = IsAttackerEnemy(report, attacker);
  ShowFighter(UI_GetNode(page, "Left"), attacker, enemyAttacks);
  ShowFighter(UI_GetNode(page, "Right"), defender, !enemyAttacks);
  ShowRound();
  UI_LeaveOnTouch(page, "Skip", std::move(skip));
  zgame::PlayTimeline(page, true);
  return page;
}

void LookAtFight() { GetGameLogicManager().GetCurGameMapLevel().SetToCamera(replay.fightTile.x, replay.fightTile.y, false); }

void wildPVPFight_ResetlocalParams() {
  for (int* schedule : {&replay.nextRound, &replay.end, &replay.resultPage}) Cancel(*schedule);
  replay.fightTile = kReplayFight;
}

// ---- The game state

void wildPVPFight_ExcuteStartFight() {
  wildPVPFight_ResetlocalParams();
  replay.state = PVPFIGHT_STATE_START;
  replay.finished = false;  // the last battle may have been skipped while this one was loading
  if (Match_IsOn()) return Match_Enter();
  zgame::Note(IsFromTopBattle() ? "SetTopBattleFlag true" : "SetTopBattleFlag false");
  wildPVPFight_CreateArmyInReplay(*replay.report, kReplayStart, replay.fightTile);
  wildPVPFight_StartFight();
  if (replay.display) OpenBattlePage(*replay.report, replay.display->attacker, replay.display->defender, Skip);
  LookAtFight();
}

void gamestate_Update_WildPVPFight() {
  switch (replay.state) {
    case PVPFIGHT_STATE_START: replay.state = PVPFIGHT_STATE_IN_FIGHT; return;
    case PVPFIGHT_STATE_END_PRE: return Match_StageNextBattle();
    case PVPFIGHT_STATE_TO_NEXT: return Match_StartNextBattle();
  }
}

static void wildPVPFight_CloseInterfacePage() { UI_ClosePageLayerByName(kPage); }

void wildPVPFight_LeaveSLGBattleState() {
  wildPVPFight_CloseInterfacePage();
  for (const char* page : {"UI/Task_Boss_UI", "UI/SkillSpeakUp", "UI/SkillSpeakDown"}) UI_ClosePageLayerByName(page);
  replay.enemyID = 0;
  wildPVPFight_ResetlocalParams();
}

// ---- One battle

// The armies report the end of the battle. If they are missing or don't report it, a timer ends the battle.
bool wildPVPFight_StartFight() {
  const Held<protocol::FightReport> report = wildPVPFight_GetCurrentUseFightReport();
  const bool fights = OrderReplayArmies();
  if (report->skipdefender() || !report->has_defender()) wildPVPFight_SetSpecialBattleLastTime(kWalkAcross);
  else EndAfter(Seconds(*report) + kArmyDelay);
  wildPVPFight_StartFightUIRefresh();
  return fights;
}

void wildPVPFight_SetSpecialBattleLastTime(double lastSecond) {
  replay.fightTile = kReplayFarEnd;
  Match_IsOn() ? EndAfter(lastSecond) : ShowResultAfter(lastSecond);
}

void wildPVPFight_StartFightUIRefresh() {
  Cancel(replay.nextRound);
  replay.round = 0;
  replay.rounds = Seconds(*wildPVPFight_GetCurrentUseFightReport());
  if (replay.rounds > 0 && replay.right.totalNum > 0)
    replay.nextRound = AddSchedule(NextRound, 1, static_cast<int>(replay.rounds));
}

// The loser's bar falls evenly and would be empty at the end of the battle. But it falls once per second, so it only gets
// empty if the battle lasts a whole number of seconds. The winner's bar falls at this speed times the winner's loss rate
// divided by the loser's, and never to 0. A defeated defender without soldiers has an empty bar from the start.
RoundInstantData wildPVPFight_GetCurrentRoundInstantData() {
  const double passed = replay.rounds > 0 ? std::min(replay.round / replay.rounds, 1.0) : 0;
  const auto troopsLeft = [=](const TroopNum& side) {
    const double left = static_cast<double>(side.totalNum) - static_cast<double>(side.lostNum) * passed;
    return GetIntPartOfNumber(std::max(left, 0.0) + 1e-6);
  };
  const bool attackerWon = replay.result == enFightResult_ATK_WIN;
  const TroopNum& winners = attackerWon ? replay.left : replay.right;
  // Without soldiers, only heroes have fought. Then the loser has lost everything and the winner nothing.
  const auto lossRate = [&](const TroopNum& side) {
    return side.totalNum > 0 ? static_cast<double>(side.lostNum) / static_cast<double>(side.totalNum) : &side != &winners;
  };
  const double ofWinner = lossRate(winners);
  const double ofLoser = lossRate(attackerWon ? replay.right : replay.left);
  const double loser = 1 - passed, winner = ofLoser > 0 ? std::max(1 - passed * ofWinner / ofLoser, kSmallestWinnerBar) : 1;
  return {.result = replay.result,
          .leftTotalTroopCount = replay.left.totalNum,
          .rightTotalTroopCount = replay.right.totalNum,
          .leftCurrentTroopCount = troopsLeft(replay.left),
          .rightCurrentTroopCount = troopsLeft(replay.right),
          .leftCurrentProportion = attackerWon ? winner : loser,
          .rightCurrentProportion = !attackerWon                ? winner
                                    : replay.right.totalNum > 0 ? loser
                                                                : 0};
}

void gamestate_SLGBatle_FightFinished(int) {
  if (replay.state != PVPFIGHT_STATE_START && replay.state != PVPFIGHT_STATE_IN_FIGHT) return;
  Cancel(replay.end);
  if (Match_IsOn()) return Match_EndBattle();
  replay.state = PVPFIGHT_STATE_FINISH;
  wildPVPFight_FinishThisSLGBattle();
}

void wildPVPFight_FinishThisSLGBattle() {
  if (!std::exchange(replay.finished, true)) ShowResultAfter(kUntilResult);
  HideSkip();
}

void wildPVPFight_StopFight() {
  GetActorManager().StopAllArmy();
  UI_ClosePageLayerByName("UI/SkillSpeakUp");
  UI_ClosePageLayerByName("UI/SkillSpeakDown");
}

void wildPVPFight_ShowFightResult() {
  Cancel(replay.resultPage);
  replay.finished = true;
  HideSkip();
  switch (replay.kind) {
    case WILD_PVP_FIGHT_TYPE_CHAPTER_SLG_BATTLE: return wildPVPFight_ChapterBossShowFightResult();
    case WILD_PVP_FIGHT_TYPE_ROGUELIKE_BATTLE: return wildPVPFight_ShowRogueFightResult();
    case WILD_PVP_FIGHT_TYPE_TOWER_BATTLE: return wildPVPFight_ShowTowerFightResult(false);
    default: return wildPVPFight_ShowNormalFightResult();
  }
}
