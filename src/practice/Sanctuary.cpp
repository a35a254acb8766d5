/*
 * Keeps a limited number of each player's killed soldiers and brings them back for divinity
 * points. LayToRest adds the soldiers, and Revive moves them to the role's troops. Points are
 * gained over time, from items and from daily tasks, always through AddDivinityPoints, which
 * limits them and sends the new state. CountForTask advances a task until it can be claimed, and
 * ClaimTaskReward pays it once. The state is stored in two records of the role. The soldiers'
 * record is created at the first login or the first loss, whichever comes first, and until then
 * the handler for each frame does nothing.
 */
#include "practice/Sanctuary.h"

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/ErrorCode.h"
#include "Enum/Item.h"
#include "Enum/MainCity.h"
#include "Enum/Task.h"
#include "Valhalla/Valhalla.h"
#include "core/GameData.h"
#include "host/Clock.h"
#include "practice/Bag.h"
#include "practice/City.h"
#include "practice/Session.h"
#include "protobuf/task3.pb.h"

// Each player starts with some killed soldiers, so that the sanctuary has something to revive.
namespace practice {

// The role's data is saved under this name. With another name, the saved soldiers and points would
// no longer be found.
Held<protocol::SuperHostpitalInfo>& FallenOf(Role& role) {
  return role.records.Of<Held<protocol::SuperHostpitalInfo>>("fallen");
}

namespace {
Held<protocol::SuperHostpitalTaskInfo>& TasksOf(Role& role) {
  return role.records.Of<Held<protocol::SuperHostpitalTaskInfo>>("hospitalTasks");
}

// Milliseconds between two additions of divinity points. The sanctuary's page expects 36 per hour.
constexpr int64_t kRecovery = 100000;
constexpr int kMostPoints = 200;
constexpr int64_t kDay = 86400000;

// The senate's level sets how many killed soldiers can be kept and how fast divinity points recover.
zgame::DataRow SanctuaryRow(const Role& role) { return GetGameData(DataFileSuperHospital, role.SenateLevel()); }

// Killed soldiers are only shown when the city has a hospital.
void SendFallen(Session& session) {
  // Changes a copy, so that the values from the senate's row and the hidden soldiers don't get
  // into the saved record.
  protocol::SuperHostpitalInfo info = *FallenOf(*session.role);
  info.set_cap(SanctuaryRow(*session.role).GetInt("ResurrectionCapacity"));
  info.set_recoverspeed(SanctuaryRow(*session.role).GetInt("PointRecovery"));
  if (!LevelOf(*session.role, MainCity_Type_Hospital)) info.clear_troops();
  session.Send(SUPER_HOSPITAL_INFO_NTF, info);
}
void SendTasks(Session& session) { session.Send(SUPER_HOSPITAL_TASK_NTF, *TasksOf(*session.role)); }

// Points above the maximum are lost: 190 points and a reward of 30 give 200.
void AddDivinityPoints(Session& session, int64_t points) {
  protocol::SuperHostpitalInfo& info = FallenOf(*session.role).edit();
  info.set_point(std::min(info.point() + points, info.maxpoint()));
  SendFallen(session);
}

// Call this only while the record is empty, because it appends the first soldiers to the list.
// They already take up 120 places.
void InitSanctuary(Role& role) {
  protocol::SuperHostpitalInfo& info = FallenOf(role).edit();
  info.set_maxpoint(kMostPoints);
  info.set_point(100);
  info.set_recovertimestamp(zgame::DeviceTime() + kRecovery);
  for (const auto& [type, count] : {std::pair{1, 70}, std::pair{2, 40}, std::pair{7, 10}}) {
    info.add_troops()->set_armytype(type);
    info.mutable_troops()->rbegin()->set_armycount(count);
  }
}

// Creates the tasks of the day. The task to visit the city is already complete.
void RenewTasks(Role& role) {
  protocol::SuperHostpitalTaskInfo& tasks = TasksOf(role).edit();
  // Progress and rewards that weren't claimed are dropped here.
  tasks.Clear();
  tasks.set_maxpoint(90);
  // The next tasks come a full day after these were created, not at a fixed time of day.
  tasks.set_refreshtime(zgame::DeviceTime() + kDay);
  for (const auto& [id, most] : {std::pair{kGatherFood, 5000}, std::pair{kFinishResearch, 1}, std::pair{kVisitCity, 1}}) {
    protocol::SuperHostpitalTask& task = *tasks.add_tasks();
    task.set_taskid(id);
    task.set_maxval(most);
    task.set_point(30);
    task.set_status(id == kVisitCity ? TASK_STATUS_AVAILABLE : TASK_STATUS_RUNNING);
    task.set_curval(id == kVisitCity ? most : 0);
  }
}
bool AreTasksOld(Role& role) { return TasksOf(role)->refreshtime() <= zgame::DeviceTime(); }

void SendAtLogin(Session& session) {
  if (!FallenOf(*session.role)) InitSanctuary(*session.role);
  if (AreTasksOld(*session.role)) RenewTasks(*session.role);
  SendFallen(session);
  SendTasks(session);
}

void UsePoints(Session& session, const zgame::DataRow& item, int count) {
  AddDivinityPoints(session, item.GetInt64("INT_OpValue") * count);
}

// Time is only compared with the stored timestamps, so a long gap gives one addition of points and
// not one for each interval that has passed.
void RenewTasksAndPoints(Session& session) {
  if (!FallenOf(*session.role)) return;
  if (AreTasksOld(*session.role)) {
    RenewTasks(*session.role);
    SendTasks(session);
  }
  if (FallenOf(*session.role)->recovertimestamp() > zgame::DeviceTime()) return;
  protocol::SuperHostpitalInfo& info = FallenOf(*session.role).edit();
  // The next time is set first, because AddDivinityPoints sends the whole record to the player.
  info.set_recovertimestamp(zgame::DeviceTime() + kRecovery);
  AddDivinityPoints(session, SanctuaryRow(*session.role).GetInt("PointRecovery"));
}

// Nothing is changed until the price is known to be affordable. The price counts the limited
// numbers: if 100 soldiers are requested and 70 are dead, the player pays for 70. Types without
// dead soldiers are ignored, and negative numbers count as 0.
void Revive(Session& session, const protocol::SuperHostpitalFixInfo& request) {
  Role& role = *session.role;
  protocol::SuperHostpitalInfo& info = FallenOf(role).edit();
  std::map<int, int64_t> wanted;  // soldiers to revive by type, at most as many as were killed
  for (const protocol::ProArmyInfo& dead : info.troops())
    for (const protocol::ProArmyInfo& troop : request.troops())
      if (troop.armytype() == dead.armytype())
        wanted[dead.armytype()] = std::clamp<int64_t>(troop.armycount(), 0, dead.armycount());
  int64_t points = 0;
  for (const auto& [type, count] : wanted) points += count * Valhalla_GetRespawnRequireGodPower(type);
  if (points > info.point())
    return session.Acknowledge(SUPER_HOSPITAL_FIX_REQ, ErrorCode::ITEM_CNT_ERR, "You have too few divinity points.");
  info.set_point(info.point() - points);
  auto& dead = *info.mutable_troops();
  for (const auto& [type, count] : wanted) {
    // The entry exists, because `wanted` only has types from this list. It is searched anew for
    // each type, since erasing moves the entries behind it.
    const auto entry = std::ranges::find(dead, type, &protocol::ProArmyInfo::armytype);
    role.AddTroops(type, count);
    entry->set_armycount(entry->armycount() - count);
    if (entry->armycount() == 0) dead.erase(entry);
  }
  session.Send(TROOP_NTF, role.troops);
  SendFallen(session);
}

void ClaimTaskReward(Session& session, const protocol::SingleInt32& request) {
  protocol::SuperHostpitalTaskInfo& info = TasksOf(*session.role).edit();
  const auto task = std::ranges::find(*info.mutable_tasks(), request.id(), &protocol::SuperHostpitalTask::taskid);
  if (task == info.mutable_tasks()->end() || task->status() != TASK_STATUS_AVAILABLE)
    return session.Refuse(SUPER_HOSPITAL_TASK_AWARD_REQ, "There is nothing to claim.");
  // This status makes a second claim fail. The task's points are added twice on purpose: to the
  // total of the day's tasks and to the divinity points that Revive spends.
  task->set_status(TASK_STATUS_AWARD);
  info.set_point(info.point() + task->point());
  AddDivinityPoints(session, task->point());
  SendTasks(session);
}
}  // namespace

// Only a running task advances, so nothing is counted or sent once it is complete. With 4800 of
// 5000 done, another 500 give 5000, and the task can be claimed.
void CountForTask(Session& session, DivinityTask id, int64_t done) {
  auto& tasks = *TasksOf(*session.role).edit().mutable_tasks();
  const auto task = std::ranges::find(tasks, id, &protocol::SuperHostpitalTask::taskid);
  if (task == tasks.end() || task->status() != TASK_STATUS_RUNNING || done <= 0) return;
  task->set_curval(std::min<int64_t>(task->curval() + done, task->maxval()));
  if (task->curval() == task->maxval()) task->set_status(TASK_STATUS_AVAILABLE);
  SendTasks(session);
}

// With a capacity of 150 and 120 soldiers kept, 30 of 50 new ones find room. All types share the
// capacity. The player isn't told here and sees the change with the next SendFallen.
void LayToRest(Role& role, int type, int64_t soldiers) {
  if (!FallenOf(role)) InitSanctuary(role);
  protocol::SuperHostpitalInfo& info = FallenOf(role).edit();
  int64_t room = SanctuaryRow(role).GetInt("ResurrectionCapacity");
  for (const protocol::ProArmyInfo& troop : info.troops()) room -= troop.armycount();
  soldiers = std::min(soldiers, room);
  if (soldiers <= 0) return;
  protocol::ProArmyInfo& dead = TroopsOf(*info.mutable_troops(), type);
  dead.set_armycount(dead.armycount() + soldiers);
}

ANSWERS(Sanctuary) {
  Item_On(ITEM_OP_DIVINITY_POINTS, &UsePoints);
  answers.atLogin.push_back(&SendAtLogin);
  answers.everyFrame.push_back(&RenewTasksAndPoints);
  answers.atDeed.push_back([](Session& session, const Deed& deed) {
    // A new building can be the hospital, which makes the soldiers visible, or can change the
    // senate's values.
    if (deed.kind == Deed::Build) SendFallen(session);
  });
  answers.Add(SUPER_HOSPITAL_INFO_REQ, &SendFallen);
  answers.Add(SUPER_HOSPITAL_FIX_REQ, &Revive);
  answers.Add(SUPER_HOSPITAL_TASK_REQ, &SendTasks);
  answers.Add(SUPER_HOSPITAL_TASK_AWARD_REQ, &ClaimTaskReward);
}

}  // namespace practice
