/*
 * Holds the tasks of the seven-day event and answers questions about them for the pages. Whole
 * lists replace the held one through StoreList, while Event_SevenDaysUpdate merges single changed
 * tasks into it; both then tell the event, so that pages repaint. A task's shown status isn't the
 * server's value but is worked out by SevenDays_StatusOf, which sorting and the red point use too.
 * One pending request covers claims and purchases, and either kind of message can end it.
 */
#include "event/newcomer/SevenDays.h"

#include <algorithm>

#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "core/Module.h"
#include "core/Waiting.h"
#include "event/newcomer/SevenDaysTasks.h"

using protocol::NewbieTaskDetail;

int64_t g_EventSevenDaysTime = 0, g_EventSevenDaysAwardTime = 0;

namespace {
constexpr int kType = SOLO_EVENT_CHRISTMAS_SEVEN_DAY;
constexpr int kTypes = 4;  // the page of a day shows at most this many types of tasks

struct State {
  Held<protocol::SevenDayTaskListTotalInfo> m_list;
  Wanted m_claimRequest;  // also pending while the player buys an offer
  int m_claimedTask = 0;  // the task or offer that was requested
} state;

bool IsOffer(const NewbieTaskDetail& task) { return task.type() == NEWBIE_TASK_TYPE_BUY_ITEM; }

// Ignores lists of other events, which use the same messages.
void StoreList(Held<protocol::SevenDayTaskListTotalInfo> list, int command) {
  if (list->seventdaytasktype() != kType) return;
  // The list is stored and the request ended before the event is told, so that pages paint the new
  // state. Any list of this event ends a pending claim.
  Event_SetSevenDaysMissions(std::move(list));
  Answered(state.m_claimRequest);
  Event_Came(kType, command);
}
}  // namespace

// ---- Functions that read the tasks

const SevenDay& SevenDays_Day(int day) {
  // Stands in for a day that the list lacks. It is static because the function returns a
  // reference.
  static const SevenDay closed;
  const auto& days = state.m_list->data();
  const auto found = std::ranges::find(days, day, &SevenDay::dayoffset);
  return found == days.end() ? closed : *found;
}

int SevenDays_Today() {
  int today = 0;
  for (const SevenDay& day : state.m_list->data()) {
    // Stops at the first day that isn't open, so the days must be in order. If days 1 to 3 are
    // open and day 4 isn't, the result is 3; with an empty list or a closed first day it is 0.
    if (!IsOpen(day)) break;
    today = day.dayoffset();
  }
  return today;
}

int SevenDays_StatusOf(const NewbieTaskDetail& task) {
  // These two statuses from the server win over the progress.
  if (task.status() == TASK_STATUS_AWARD || task.status() == TASK_STATUS_FINISH) return task.status();
  // Full progress makes a task claimable, but for an offer it means that it is used up, so it
  // counts as already awarded.
  if (task.curval() >= task.maxval()) return IsOffer(task) ? TASK_STATUS_AWARD : TASK_STATUS_AVAILABLE;
  // A task at 3 of 5 leads to another page if its row names a jump, and otherwise just runs.
  // Offers never lead on, and the check comes first so that their IDs aren't looked up in the task
  // table.
  const bool leadsOn = !IsOffer(task) && !GetGameData(DataFileNewbieTask, task.taskid()).GetChar("Jump").empty();
  return leadsOn ? TASK_STATUS_GOTO : TASK_STATUS_RUNNING;
}

std::vector<NewbieTaskDetail> SevenDays_TasksOf(const SevenDay& day, int type) {
  std::vector<NewbieTaskDetail> tasks;
  std::ranges::copy_if(day.tasks(), std::back_inserter(tasks), [=](const auto& task) { return task.type() == type; });
  // Sorts by the numeric value of the status and then by ID, so the order of the status constants
  // decides which tasks come first. The result holds copies, which later updates don't change.
  std::ranges::sort(tasks, {}, [](const auto& task) { return std::pair(SevenDays_StatusOf(task), task.taskid()); });
  return tasks;
}

bool SevenDays_CanClaim(const SevenDay& day, int type) {
  return IsOpen(day) && std::ranges::any_of(day.tasks(), [=](const NewbieTaskDetail& task) {
           // Offers never match, because SevenDays_StatusOf doesn't return this status for them.
           // They therefore don't cause a red point.
           return task.type() == type && SevenDays_StatusOf(task) == TASK_STATUS_AVAILABLE;
         });
}
bool SevenDays_CanClaim(const SevenDay& day) {
  // Looks only at the types that the page can show. A claimable task of a fifth type would
  // otherwise leave a mark that the player can't find.
  for (int i = 0; i < std::min(kTypes, day.tasktypelist_size()); ++i)
    if (SevenDays_CanClaim(day, day.tasktypelist(i))) return true;
  return false;
}
bool Event_CheckSevenDaysRedPoint() {
  return std::ranges::any_of(state.m_list->data(), [](const SevenDay& day) { return SevenDays_CanClaim(day); });
}

// ---- Functions that change the tasks

void Event_SetSevenDaysMissions(Held<protocol::SevenDayTaskListTotalInfo> list) {
  g_EventSevenDaysTime = list->finishdeltams();
  g_EventSevenDaysAwardTime = list->awardfinishdeltams();
  // If both times are zero, the held list stays as it was, and only the two times change.
  if (g_EventSevenDaysTime || g_EventSevenDaysAwardTime) state.m_list = std::move(list);
}
void Event_SetSevenDaysListData(const google::protobuf::RepeatedPtrField<SevenDay>& days) {
  *state.m_list.edit().mutable_data() = days;
}

void Event_SevenDaysListUpdate(const SevenDayTasks& changed, int, int) {
  for (const NewbieTaskDetail& news : changed)
    for (SevenDay& day : *state.m_list.edit().mutable_data()) {
      if (day.dayoffset() != news.dayoffset()) continue;
      for (NewbieTaskDetail& task : *day.mutable_tasks()) {
        // A task must match in day, type and ID. For an offer the day and type are enough, so the
        // news reaches each offer of that day, even under another ID.
        if (task.type() != news.type() || (task.taskid() != news.taskid() && !IsOffer(news))) continue;
        // Only progress and status are merged; tasks that aren't in the list yet aren't added.
        task.set_curval(news.curval());
        task.set_status(news.status());
      }
    }
  Event_Came(kType, SYNC_SEVEN_DAY_TASK_NTF);
}

// Claims a task or buys an offer. The request has no response of its own: the server sends either the changed task or a new
// list. Any changed offer counts as the response, because an offer's ID can differ.
void SevenDays_Claim(int task) {
  // Remembered so that Event_SevenDaysUpdate can recognize the changed task as the response.
  state.m_claimedTask = task;
  protocol::GetSevenDayTaskRewardReq request;
  request.set_taskid(task);
  request.set_seventdaytasktype(kType);
  Request(GET_SEVEN_DAY_TASK_REWARD_REQ, request, state.m_claimRequest);
}

void Event_OnSevenDaysMissionsAck(Held<protocol::SevenDayTaskListTotalInfo> list) {
  StoreList(std::move(list), GET_SEVEN_DAY_TASK_LIST_ACK);
}
void Event_DayUpdate(Held<protocol::SevenDayTaskListTotalInfo> list) { StoreList(std::move(list), SYNC_SEVEN_DAY_LIST_NTF); }
void Event_SevenDaysUpdate(const protocol::SyncSevenDayTaskNtf& news) {
  if (news.seventdaytasktype() != kType) return;
  const auto answers = [](const NewbieTaskDetail& task) { return task.taskid() == state.m_claimedTask || IsOffer(task); };
  // Ends the request before the merge, which tells the event at its end, so that pages no longer
  // see a pending claim when they repaint.
  if (std::ranges::any_of(news.tasks(), answers)) Answered(state.m_claimRequest);
  Event_SevenDaysListUpdate(news.tasks(), news.completion(), news.flag());
}

MODULE(Events, SevenDays) {
  state = {};
  g_EventSevenDaysTime = g_EventSevenDaysAwardTime = 0;
  HANDLE(GET_SEVEN_DAY_TASK_LIST_ACK, Event_OnSevenDaysMissionsAck);
  HANDLE(SYNC_SEVEN_DAY_LIST_NTF, Event_DayUpdate);
  HANDLE(SYNC_SEVEN_DAY_TASK_NTF, Event_SevenDaysUpdate);
}
