/*
 * Keeps a player's five milestones in the role's records and moves them along by the device clock
 * and by what the player does. SendHistory fills the record once, brings it up to date and sends
 * it whole; the frame handler resends it only when a milestone starts or ends. CountDeed raises
 * task scores and ClaimReward pays finished tasks, and both send just the milestone that changed.
 * Tasks pass from waiting to running, then to finished or expired, and a claimed one ends as
 * awarded. SendRanks stands apart and builds its table from the player's power on each request.
 */
#include "Enum/Cmd.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "host/Clock.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "protobuf/quest.pb.h"

// The milestones of the home kingdom. Each has a task for the kingdom and one for the player, and a fixed start and end.
namespace practice {
namespace {
Held<protocol::HistoryQuestNtf>& HistoryOf(Role& role) {
  return role.records.Of<Held<protocol::HistoryQuestNtf>>("milestones");
}

constexpr int64_t kDay = 86400000;

// A task's starting values, given in field order: {201, kRuns, 312, 1000, {{1002, 1}}} is task
// 201, running at 312 of 1000, with one item 1002 as its reward.
struct Part {
  int id, status;
  int64_t score, most;
  ItemList items;
};
void FillTask(protocol::HistoryTask& task, const Part& part) {
  task.set_taskid(part.id);
  task.set_status(part.status);
  task.set_score(part.score);
  task.set_maxscore(part.most);
  AddItems(*task.mutable_items(), part.items);
}

void AddMilestone(protocol::HistoryQuestNtf& history, int status, int daysFromNow, const Part& server, const Part& own,
                  int ranking = 0) {
  protocol::HistoryQuestInfo& milestone = *history.add_questlist();
  // The entry has already been added, so the size gives IDs from 1.
  milestone.set_taskid(history.questlist_size());
  milestone.set_status(status);
  // In milliseconds; negative days lie in the past, as for a first milestone that has already
  // ended.
  milestone.set_timestamp(zgame::DeviceTime() + daysFromNow * kDay);
  FillTask(*milestone.mutable_taskinfo(), server);
  FillTask(*milestone.mutable_extaskinfo(), own);
  milestone.set_rankingid(ranking);
}

void FillHistory(protocol::HistoryQuestNtf& history, const Role& role) {
  constexpr int64_t kMuch = 10000, kHighSenate = 5;
  // Capped so that the score can't exceed its maximum: at senate level 3 the first own task runs
  // at 3 of 5, and at level 8 it is complete at 5 of 5.
  const int64_t power = role.user.power(), senate = std::min<int64_t>(role.SenateLevel(), kHighSenate);
  constexpr int kDone = HISTORY_USER_TASK_STATUS_FINISH, kRuns = HISTORY_USER_TASK_STATUS_RUNNING,
                kWaits = HISTORY_USER_TASK_STATUS_WAITE;
  const bool isYoung = senate < kHighSenate;  // the first milestone still runs
  AddMilestone(history, isYoung ? HISTORY_SERVER_TASK_STATUS_RUNNING : HISTORY_SERVER_TASK_STATUS_FINISH, isYoung ? 7 : -2,
               {101, kDone, 50, 50, {{201, 10}, {304, 1}}}, {102, isYoung ? kRuns : kDone, senate, kHighSenate, {{401, 1}}});
  AddMilestone(history, HISTORY_SERVER_TASK_STATUS_RUNNING, 3, {201, kRuns, 312, 1000, {{1002, 1}}},
               {202, kRuns, 0, 10, {{401, 1}}});
  AddMilestone(history, HISTORY_SERVER_TASK_STATUS_RUNNING, 5, {301, kRuns, 2, 10, {{1003, 1}}},
               {302, power < kMuch ? kRuns : kDone, std::min(power, kMuch), kMuch, {{211, 1}}}, 1);
  AddMilestone(history, HISTORY_SERVER_TASK_STATUS_WAITE, 5, {401, kWaits, 0, 100, {{1003, 1}}},
               {402, kWaits, 0, 5, {{304, 1}}});
  // The player's task may already hold its full score while it waits. It can be claimed only after
  // StartTask has turned it into a finished one.
  AddMilestone(history, HISTORY_SERVER_TASK_STATUS_WAITE, 9, {501, kWaits, 0, 50, {{1003, 2}}},
               {502, kWaits, std::min(role.SenateLevel(), 10), 10, {{305, 1}}});
}

// Ends a task that isn't complete. The reward of a complete one can still be claimed.
void ExpireTask(protocol::HistoryTask& task) {
  if (task.status() == HISTORY_USER_TASK_STATUS_RUNNING) task.set_status(HISTORY_USER_TASK_STATUS_EXPIRE);
}
// Also serves CountDeed, which calls it after raising a running task's score to see whether the
// task is now complete.
void StartTask(protocol::HistoryTask& task) {
  const bool isDone = task.score() >= task.maxscore();
  task.set_status(isDone ? HISTORY_USER_TASK_STATUS_FINISH : HISTORY_USER_TASK_STATUS_RUNNING);
}

// Returns whether a milestone starts or ends now. Its timestamp is the start while it waits, and the end once it runs.
bool IsDue(const protocol::HistoryQuestInfo& milestone) {
  return milestone.timestamp() <= zgame::DeviceTime() && (milestone.status() == HISTORY_SERVER_TASK_STATUS_WAITE ||
                                                          milestone.status() == HISTORY_SERVER_TASK_STATUS_RUNNING);
}
// Takes one step: a waiting milestone starts, a running one ends. The kingdom's task alone decides
// whether it ends as finished or expired; the player's task has no say.
void ChangeStatus(protocol::HistoryQuestInfo& milestone) {
  constexpr int64_t kLasts = 4 * kDay;
  const bool begins = milestone.status() == HISTORY_SERVER_TASK_STATUS_WAITE;
  // Must be read before the loop below, where ExpireTask changes the running status it tests.
  const bool reached = milestone.taskinfo().status() != HISTORY_USER_TASK_STATUS_RUNNING;
  milestone.set_status(begins    ? HISTORY_SERVER_TASK_STATUS_RUNNING
                       : reached ? HISTORY_SERVER_TASK_STATUS_FINISH
                                 : HISTORY_SERVER_TASK_STATUS_EXPIRE);
  // Counts from the planned start, not from now, so a late update doesn't lengthen the milestone.
  if (begins) milestone.set_timestamp(milestone.timestamp() + kLasts);
  for (protocol::HistoryTask* task : {milestone.mutable_taskinfo(), milestone.mutable_extaskinfo()})
    begins ? StartTask(*task) : ExpireTask(*task);
}
bool UpdateMilestones(Role& role) {
  if (std::ranges::none_of(HistoryOf(role)->questlist(), IsDue)) return false;
  // One milestone may need two steps. If it was to start on day 5 and the next update is on day
  // 10, the first step starts it with its end on day 9, and the second ends it at once. Ended
  // milestones are never due, so the loop stops.
  for (protocol::HistoryQuestInfo& milestone : *HistoryOf(role).edit().mutable_questlist())
    while (IsDue(milestone)) ChangeStatus(milestone);
  return true;
}
void SendDueMilestones(Session& session) {
  if (UpdateMilestones(*session.role)) session.Send(HISTORY_QUEST_NTF, *HistoryOf(*session.role));
}

void SendHistory(Session& session) {
  // FillHistory appends, so it runs only while there is no history; later calls keep scores and
  // times.
  if (!HistoryOf(*session.role)) FillHistory(HistoryOf(*session.role).edit(), *session.role);
  UpdateMilestones(*session.role);
  session.Send(HISTORY_QUEST_NTF, *HistoryOf(*session.role));
}

// Returns the new score of a task after a counted action; 0 if no action changes it. Some tasks add up actions while they
// run, others show the senate's level or the player's power.
int64_t ScoreOf(const Role& role, const protocol::HistoryTask& task, const Deed& deed) {
  // The values are task IDs from FillHistory; unnamed ones count on, so kHunts is 202 and kLearns
  // 402.
  enum {
    kSenate = 102,
    kKingdomHunts = 201,
    kHunts,
    kPower = 302,
    kKingdomLearns = 401,
    kLearns,
    kHighSenate = 502,
  };
  const auto counts = [&](Deed::Kind kind) {
    const bool runs = task.status() == HISTORY_USER_TASK_STATUS_RUNNING;
    // Adds nothing while the task waits, so actions before the start are lost.
    return task.score() + (runs && deed.kind == kind ? deed.amount : 0);
  };
  switch (task.taskid()) {
    case kSenate:
    case kHighSenate: return role.SenateLevel();
    case kKingdomHunts:
    case kHunts: return counts(Deed::DefeatMonster);
    case kPower: return role.user.power();
    case kKingdomLearns:
    case kLearns: return counts(Deed::Research);
    default: return 0;
  }
}

// Adds an action of the player to his own tasks and to those of the kingdom.
void CountDeed(Session& session, const Deed& deed) {
  for (protocol::HistoryQuestInfo& milestone : *HistoryOf(*session.role).edit().mutable_questlist()) {
    const auto advance = [&](protocol::HistoryTask& task) {
      const bool isOpen =
          task.status() == HISTORY_USER_TASK_STATUS_RUNNING || task.status() == HISTORY_USER_TASK_STATUS_WAITE;
      // Capped at the maximum: 998 of 1000 plus 5 gives 1000.
      const int64_t score = std::min<int64_t>(ScoreOf(*session.role, task, deed), task.maxscore());
      // Scores only rise. This also drops the 0 of tasks that no action changes, so 301 keeps its
      // 2. Waiting tasks pass because 502 follows the senate's level even before its start.
      if (!isOpen || score <= task.score()) return false;
      task.set_score(score);
      if (task.status() == HISTORY_USER_TASK_STATUS_RUNNING) StartTask(task);
      return true;
    };
    // Both calls are made before the test; joined by || directly, the second would be skipped
    // whenever the first succeeds.
    const bool kingdom = advance(*milestone.mutable_taskinfo()), own = advance(*milestone.mutable_extaskinfo());
    if (kingdom || own) session.Send(HISTORY_QUEST_TASK_NTF, milestone);
  }
}

// Looks only at the task's status, so a finished task can still be claimed after its milestone has
// ended.
void ClaimReward(Session& session, const protocol::SingleInt32& request) {
  for (protocol::HistoryQuestInfo& milestone : *HistoryOf(*session.role).edit().mutable_questlist()) {
    for (protocol::HistoryTask* task : {milestone.mutable_taskinfo(), milestone.mutable_extaskinfo()}) {
      if (task->taskid() != request.id() || task->status() != HISTORY_USER_TASK_STATUS_FINISH) continue;
      // A repeated request no longer finds a finished task and is refused, so the reward is given
      // once.
      task->set_status(HISTORY_USER_TASK_STATUS_AWARD);
      GiveItems(session, task->items(), REASON_HISTORY_QUEST);
      return session.Send(HISTORY_QUEST_TASK_NTF, milestone);
    }
  }
  session.Refuse(HISTORY_QUEST_AWARD_GET_REQ, "There is nothing to claim.");
}

// The player's alliance moves with his power: at 1000 it has 99800 and is second, at 90000 it has
// 188800 and passes the 180000 of the first.
void SendRanks(Session& session) {
  protocol::HistoryRankAck ranks;
  ranks.set_rankingtype(ENUM_RANKING_TYPE_POWER);
  struct Alliance {
    int id;
    const char* name;
    int64_t power;
  };
  const protocol::UserInfo& user = session.role->user;
  std::vector<Alliance> alliances{
      {901, "Titans", 180000}, {user.alliance().allianceid(), "Practice", 98800 + user.power()}, {902, "Argonauts", 61000}};
  std::ranges::sort(alliances, std::greater(), &Alliance::power);
  for (const auto& [id, name, power] : alliances) {
    protocol::ProRankInfo& rank = *ranks.add_infos();
    // Ranks start from 1 and follow the sort above, strongest first.
    rank.set_rank(ranks.infos_size());
    rank.set_name(name);
    rank.set_power(power);
    rank.set_serverid(session.role->user.homeserverid());
    rank.set_userid(id);
    rank.set_allianceid(id);
  }
  session.Send(HISTORY_QUEST_RANK_ACK, ranks);
}
}  // namespace

ANSWERS(Milestones) {
  answers.atLogin.push_back(&SendHistory);
  answers.everyFrame.push_back(&SendDueMilestones);
  answers.atDeed.push_back(&CountDeed);
  answers.Add(HISTORY_QUEST_OPEN_REQ, &SendHistory);
  answers.Add(HISTORY_QUEST_AWARD_GET_REQ, &ClaimReward);
  answers.Add(HISTORY_QUEST_RANK_REQ, &SendRanks);
}

}  // namespace practice
