/*
 * Plays the battle against a chapter boss, whose outcome is known before it is shown. The server's
 * answer stores the report and the boss's final health and starts loading;
 * TaskFight_ExcuteStartFight then sends the army and opens the page. During the battle, the health
 * bar falls in steps, and the result follows two seconds after the end, or at once if the player
 * skips. The chapter has to be set before the page and the result are shown, since both read the
 * boss from it.
 */
#include "Fight/TaskFight.h"

#include "Enum/DataFile.h"
#include "Enum/March.h"
#include "Enum/Progress.h"
#include "Fight/ArmyBattle.h"
#include "Fight/BattleResult.h"
#include "Fight/FightFunction.h"
#include "Fight/Staging.h"
#include "UISystem/UI.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "core/Module.h"
#include "core/Schedule.h"
#include "core/Session.h"
#include "gamestate/Load.h"
#include "host/ActorManger.h"
#include "host/MapManager.h"
#include "host/ReplayCalls.h"
#include "outside/Loading.h"
#include "protobuf/chapter3.pb.h"
#include "protobuf/fight2.pb.h"

namespace {
constexpr char kPage[] = "UI/Task_Boss_UI";
constexpr int kMarch = 6;  // seconds

struct State {
  Held<protocol::FightReport> m_report;
  bool m_won = false, m_finished = false;
  int m_chapter = 0;
  double m_endLife = 0, m_life = 100;  // the boss's health after the battle and now, in percent
  int m_bar = 0, m_next = 0;           // IDs of schedules: the steps of the health bar, and the next stage of the battle
} state;

zgame::DataRow Boss() { return GetGameData(DataFileChapterBoss, state.m_chapter); }

void ShowLife(double life) {
  const Page page = UI_GetPageLayerByName(kPage);
  if (!page) return;
  state.m_life = ZGRounding(life, 2);
  UI_GetLoadingBar(page, "Life").setPercent(state.m_life);
  Write(page, "Percent", ToText(state.m_life) + "%");
}
// Lowers the health bar by one step. If the boss wins, these steps never empty the bar.
void DropLife() {
  // If the boss ends at 40, the steps share the 60 percent between them. Since ShowLife rounds
  // each value, the lower limit keeps the bar from falling below 40.
  const double next = std::max(state.m_life - (100 - state.m_endLife) / TASK_BOOS_ROUND_COUNT, state.m_endLife);
  ShowLife(state.m_won ? next : std::max(next, 0.01));
}

void ScheduleNext(double seconds, void (*run)()) {
  // There is one slot for the next stage, so a stage that starts early cancels the wait for it.
  RemoveSchedule(state.m_next);
  state.m_next = AddSchedule(run, seconds, 0);
}

void ShowResult() {
  const Page page = UI_GetPageLayerByName(kPage);
  if (page) {
    Show(page, "Frame", false);
    Show(page, "Skip", false);
  }
  if (state.m_won) UI_ClosePageLayerByName(kPage);
  ShowChapterBossResult(state.m_won, Boss().GetChar("HalfPortrait"), state.m_chapter);
}

void Skip() {
  // Set first, so that an end reported while the fight stops doesn't schedule a second result.
  state.m_finished = true;
  wildPVPFight_StopFight();
  RemoveSchedule(state.m_bar);
  RemoveSchedule(state.m_next);
  ShowLife(state.m_endLife);
  ShowResult();
}
}  // namespace

void MessageOnCHAPTER_BOSS_CHALLENGE_NEW_ACK1(std::string_view body) {
  protocol::ChapterMonsterChallengeAck answer;
  if (!answer.ParsePartialFromArray(body.data(), static_cast<int>(body.size())) || !answer.has_report()) return;
  state.m_report = Held(answer.report());
  state.m_won = answer.result() > 0;
  state.m_finished = false;
  // The report counts in hundredths of a percent: 4000 becomes 40. After a win, the bar goes to 0
  // whatever the report says.
  state.m_endLife = state.m_won ? 0 : std::clamp(answer.report().pveenemyhprate() / 100.0, 0.0, 100.0);
  GetMapManager().SetGeneralBattleBGImageID(5);
  Loading_MistClose(gamestate_Start_load_TaskBoss, 0.60, 1.22);
}
void TaskFight_SetCurrentChapterMissionChapterID(int chapter) { state.m_chapter = chapter; }

// The result is empty without a troop ID; TaskFight_ExcuteStartFight then shows the page and the
// bar without sending an army. `marchTime` is in milliseconds.
zgame::CFightUserData TaskFight_CreateMarchNftInfo(const protocol::FightReport& report, int startX, int startY, int endX,
                                                   int endY, int marchTime) {
  const protocol::FightUser& attacker = report.attacker();
  if (attacker.maptroopid() <= 0) return {};
  zgame::CFightUserData march = FightFunction_CreateArmyData(attacker.troop());
  AddHeroes(march, attacker.herolist());
  zgame::ZGProperty fields = march.GetSubParam();
  const int64_t now = GetCurrServerTime();
  fields.SetInt("ProgType", enProgType_March);
  fields.SetInt("ProgID", 99999);
  fields.SetInt64("ProgStart", now);
  fields.SetInt64("ProgEnd", now + marchTime);
  fields.SetInt("MarchType", MARCH_OCCUPY);
  fields.SetInt("SrcTilePosX", startX);
  fields.SetInt("SrcTilePosY", startY);
  for (const char* end : {"EndTilePosX", "FightTilePosX"}) fields.SetInt(end, endX);
  for (const char* end : {"EndTilePosY", "FightTilePosY"}) fields.SetInt(end, endY);
  fields.SetInt64("UserID", Util_GetAccountID());
  fields.SetInt("ArmyID", attacker.maptroopid());
  return march;
}

bool TaskFight_CreateFightData(const protocol::FightReport& report, int x, int y) {
  zgame::CArmy army = GetActorManager().FindArmyByUniID(report.attacker().maptroopid());
  if (!army) return false;
  army.SetMission(enMissionType_AttackCity);
  // The position check is off, because it would move an army that is more than 300 away closer at
  // once and cut its march short.
  return FightFunction_CreateFightByNetData(report.attacker().maptroopid(), FightRecord(report, {x, y}, {x, y}), false);
}

void TaskFight_ExcuteStartFight(int startX, int startY, int endX, int endY) {
  const protocol::FightReport& report = *state.m_report;
  if (const auto march = TaskFight_CreateMarchNftInfo(report, startX, startY, endX, endY, kMarch * 1000)) {
    GetActorManager().OrderMarch(march);
    TaskFight_CreateFightData(report, endX, endY);
  }
  const Page page = UI_CreatePageLayerByFileName(kPage);
  if (const zgame::DataRow boss = Boss()) UI_GetImageView(page, "Boss").loadTexture(boss.GetChar("HeadPortrait"));
  UI_LeaveOnTouch(page, "Skip", Skip);
  ShowLife(100);
  ScheduleNext(kMarch + 1, TaskFight_StartFightWithEnemy);  // even if the army doesn't arrive
}

void TaskFight_StartFightWithEnemy() {
  // Runs after the wait of 7 seconds at the latest. If it is called again, the bar's ID shows that
  // the battle has already begun.
  if (!state.m_report || state.m_finished || state.m_bar) return;
  const double seconds = std::max(state.m_report->totallast() / 1000.0, 0.0);
  state.m_bar = AddSchedule(DropLife, seconds / TASK_BOOS_ROUND_COUNT, TASK_BOOS_ROUND_COUNT);
  ScheduleNext(seconds, TaskFight_FinishThisTaskBossBattle);
}

void TaskFight_FinishThisTaskBossBattle() {
  // Both the schedule and the end of the fight on the map can lead here; the first call sets the
  // flag, so the result opens once.
  if (std::exchange(state.m_finished, true)) return;
  ScheduleNext(2, ShowResult);
}
void gamestate_taskboss_FightFinished(int) { TaskFight_FinishThisTaskBossBattle(); }

void TaskFight_LeaveTaskBossState() {
  RemoveSchedule(state.m_bar);
  RemoveSchedule(state.m_next);
  // TaskFight_StartFightWithEnemy does nothing while m_bar is set, so with the old ID the next
  // battle's bar would never move.
  state.m_bar = state.m_next = 0;
  UI_ClosePageLayerByName(kPage);
}

MODULE(Features, TaskFight) {
  // Cancelled first, because the reset forgets their IDs.
  RemoveSchedule(state.m_bar);
  RemoveSchedule(state.m_next);
  state = {};
}
