/*
 * Builds seven daily lists of tasks from the rows of DataFileNewbieTask and keeps a player's
 * progress for the round. Count raises the counters when the player does something, Claim hands
 * out a single reward, and TakeUnclaimed collects the finished rewards that are left. These paths
 * and the lists sent to the client see a task through Describe, so what the player is shown agrees
 * with what a claim checks. Progress therefore has to be changed before a task is described or
 * sent.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/task3.pb.h"

// Seven days of tasks. Each day opens new ones, and an offer.
namespace practice {
namespace {
constexpr int kType = SOLO_EVENT_CHRISTMAS_SEVEN_DAY, kDays = 7;
constexpr char kRaiseSenate[] = "LC_EVENT_Seven_Day_Task_1";

struct Progress {
  // Raw counts, which may exceed a task's target; Describe caps them. A claim sets the count to
  // the target.
  std::map<int, int64_t> done;  // by task
  std::set<int> taken;
};
void Keep(Saved& saved, Progress& progress) { KEEP_ALL(saved, progress, done, taken); }
Progress& ProgressOf(Session& session) { return ThisRound(*session.role).Of<Progress>("sevenDays"); }

int64_t BeginOf(Session& session) { return ListedEvent(session, kType).begintime(); }  // 0 when it isn't held
// The first day is 1: half a day after the beginning gives 0 + 1 = 1, and two and a half days give
// 2 + 1 = 3. The number goes on past kDays, so a caller that uses it as a bound must cap it. It
// means nothing while BeginOf is 0.
int Today(Session& session) { return static_cast<int>((zgame::DeviceTime() - BeginOf(session)) / kDay) + 1; }

protocol::NewbieTaskDetail Describe(Session& session, const zgame::DataRow& row) {
  const Progress& progress = ProgressOf(session);
  protocol::NewbieTaskDetail task;
  task.set_taskid(row.GetInt("ID"));
  task.set_dayoffset(row.GetInt("Day"));
  task.set_type(row.GetInt("Type"));
  task.set_maxval(row.GetInt("Target"));
  const auto done = progress.done.find(task.taskid());
  // The senate task compares the current level, not a counter, so levels gained before the event
  // count too. Its entry in Count serves to send the task again after building.
  const int64_t points = row.GetChar("Desc") == kRaiseSenate ? session.role->SenateLevel()
                         : done == progress.done.end()       ? 0
                                                             : done->second;
  // With a target of 10 and 12 deeds this shows 10. A finished task is thus one whose curval
  // equals its maxval.
  task.set_curval(std::min(task.maxval(), points));
  if (progress.taken.contains(task.taskid())) task.set_status(TASK_STATUS_AWARD);
  AddItems(*task.mutable_awarditems(), GetItemList(row.GetChar("AwardItem")));
  return task;
}

// Scans the whole table and keeps its order. A day without rows gives an empty list.
std::vector<zgame::DataRow> RowsOf(int day) {
  std::vector<zgame::DataRow> rows;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileNewbieTask); ++i)
    if (const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileNewbieTask, i); row.GetInt("Day") == day)
      rows.push_back(row);
  return rows;
}

void SendList(Session& session, const protocol::GetSevenDayTaskListReq& request) {
  protocol::SevenDayTaskListTotalInfo list;
  list.set_seventdaytasktype(request.seventdaytasktype());
  list.set_finishdeltams(BeginOf(session) + kDays * kDay);
  // Rewards stay open one day longer than the tasks: the tasks end 7 days after the beginning, the
  // rewards 8 days after it.
  list.set_awardfinishdeltams(BeginOf(session) + (kDays + 1) * kDay);
  for (int number = 1; number <= kDays; ++number) {
    protocol::NewbieTaskDailyInfo& day = *list.add_data();
    day.set_dayoffset(number);
    day.set_flag(number <= Today(session) ? NEWBIE_DAILY_TASK_FLAG_OPEN : NEWBIE_DAILY_TASK_FLAG_CLOSE);
    // A closed day is still sent, but without its tasks. On day 3, days 4 to 7 arrive with only
    // their number and flag.
    if (day.flag() == NEWBIE_DAILY_TASK_FLAG_CLOSE) continue;
    for (const zgame::DataRow& row : RowsOf(number)) {
      *day.add_tasks() = Describe(session, row);
      if (!std::ranges::count(day.tasktypelist(), row.GetInt("Type"))) day.add_tasktypelist(row.GetInt("Type"));
    }
  }
  session.Send(GET_SEVEN_DAY_TASK_LIST_ACK, list);
}

void SendChangedTasks(Session& session, const std::vector<zgame::DataRow>& changed) {
  protocol::SyncSevenDayTaskNtf news;
  news.set_seventdaytasktype(kType);
  for (const zgame::DataRow& row : changed) *news.add_tasks() = Describe(session, row);
  // Deeds that match no open task lead here with an empty list, and then the client gets no
  // message.
  if (news.tasks_size()) session.Send(SYNC_SEVEN_DAY_TASK_NTF, news);
}

// Claims a finished task, or buys an offer.
void Claim(Session& session, const protocol::GetSevenDayTaskRewardReq& request) {
  const zgame::DataRow row = GetGameData(DataFileNewbieTask, request.taskid());
  const protocol::NewbieTaskDetail task = Describe(session, row);
  const bool isOffer = task.type() == NEWBIE_TASK_TYPE_BUY_ITEM;
  // An offer has no target to reach, so only its price stands in the way. Its day must still be
  // open, and it can be taken once.
  if (!row || task.dayoffset() > Today(session) || task.status() == TASK_STATUS_AWARD ||
      (!isOffer && task.curval() < task.maxval()))
    return session.Refuse(GET_SEVEN_DAY_TASK_REWARD_REQ, "This isn't done yet.");
  // Payment comes after the other checks, so a refused claim costs nothing, and before any
  // progress changes, so a failed payment leaves the task as it was.
  if (isOffer && !PayDiamonds(session, GET_SEVEN_DAY_TASK_REWARD_REQ, row.GetInt("DiscountPrice"))) return;
  ProgressOf(session).done[task.taskid()] = task.maxval();
  // Must precede SendChangedTasks, which reads the status from this set.
  ProgressOf(session).taken.insert(task.taskid());
  GiveItems(session, task.awarditems(), REASON_COMMON_ITEM);
  SendChangedTasks(session, {row});
}

// Marks each reward as taken while collecting it, so a second call doesn't return it again. The
// items are only returned, not given. Offers are left out because they would have to be paid for.
ItemList TakeUnclaimed(Session& session) {
  ItemList items;
  for (int day = 1; day <= kDays; ++day)
    for (const zgame::DataRow& row : RowsOf(day)) {
      const protocol::NewbieTaskDetail task = Describe(session, row);
      if (task.type() == NEWBIE_TASK_TYPE_BUY_ITEM || task.status() == TASK_STATUS_AWARD || task.curval() < task.maxval())
        continue;
      ProgressOf(session).taken.insert(task.taskid());
      std::ranges::copy(ItemList(task.awarditems()), std::back_inserter(items));
    }
  return items;
}

void Count(Session& session, const Deed& deed) {
  // Links the text key in a row's Desc to the deed that advances it. Rows with another key are
  // never counted.
  const std::map<std::string, Deed::Kind> deeds{{kRaiseSenate, Deed::Build},
                                                {"LC_EVENT_Seven_Day_Task_2", Deed::Gather},
                                                {"LC_EVENT_Seven_Day_Task_3", Deed::Train},
                                                {"LC_EVENT_Seven_Day_Task_4", Deed::DefeatMonster}};
  if (!BeginOf(session)) return;
  std::vector<zgame::DataRow> changed;
  // On day 9 this still stops at 7. A deed counts for the tasks of every open day, not just
  // today's.
  for (int day = 1; day <= std::min(kDays, Today(session)); ++day)
    for (const zgame::DataRow& row : RowsOf(day)) {
      const auto counted = deeds.find(row.GetChar("Desc"));
      if (counted == deeds.end() || counted->second != deed.kind) continue;
      ProgressOf(session).done[row.GetInt("ID")] += deed.amount;
      changed.push_back(row);
    }
  SendChangedTasks(session, changed);
}
}  // namespace

ANSWERS(SevenDays) {
  EventOf(kType).takeUnclaimed = &TakeUnclaimed;
  answers.atDeed.push_back(&Count);
  answers.Add(GET_SEVEN_DAY_TASK_LIST_REQ, &SendList);
  answers.Add(GET_SEVEN_DAY_TASK_REWARD_REQ, &Claim);
}

}  // namespace practice
