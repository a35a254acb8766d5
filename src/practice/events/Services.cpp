/*
 * Handles three separate features that share only their registration at the end. The update reward
 * is a flag per round, which the notice shows and the claim sets. Tasks are counted from deeds:
 * CountForTasks adds them up and mails rewards, while AddTasks shows the same progress on the
 * event's page. At login, the time since the last visit decides whether the player gets the offer
 * to return.
 */
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/Clock.h"
#include "practice/Mail.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/event3.pb.h"

// Small events: the reward for an update of the game, tasks with rewards by mail, and the offer for players who return.
namespace practice {
namespace {
bool& HasUpdated(Session& session) { return ThisRound(*session.role).Of<bool>("updateNotice"); }

void SendNotice(Session& session) {
  protocol::NoticeUpdateInfo notice;
  notice.set_minversion(100);
  notice.set_latestversion(101);
  notice.set_isgetaward(HasUpdated(session));
  // These items must match those that RewardUpdate gives, because the notice announces them.
  AddItems(*notice.mutable_items(), {{EventItem(0), 5}, {EventItem(1), 3}});
  session.Send(NOTICE_UPDATE_EVENT_NTF, notice);
}
void RewardUpdate(Session& session) {
  // The exchange sets the flag and returns its old value, so the first request in a round passes
  // and a second one is refused.
  if (std::exchange(HasUpdated(session), true))
    return session.Refuse(NOTICE_UPDATE_EVENT_GET_AWARD_REQ, "You already have this reward.");
  GiveItems(session, {{EventItem(0), 5}, {EventItem(1), 3}}, REASON_COMMON_ITEM);
  SendNotice(session);
}

// ---- Tasks under the constellations. A task sends its reward by mail each time it is done. Some tasks have a limit.
constexpr int kTasks = SOLO_EVENT_LIMIT_TASK;
// The keys are row ids of the task table. They differ from the quest types in Quests.cpp, where 1
// means Train.
const std::map<int, Deed::Kind> kTaskDeeds{{1, Deed::Gather}, {2, Deed::DefeatMonster}, {3, Deed::Train}, {4, Deed::Build}};

// Derives the number from the counted deeds, so it needs no record of its own. With a Score of
// 100, 250 deeds give 2, or 1 if the Limit is 1. A Limit of 0 means no limit, but Score must not
// be 0.
int TimesDone(Session& session, const zgame::DataRow& task) {
  const int64_t times = DeedsIn(*session.role, kTasks)[kTaskDeeds.at(task.GetInt("ID"))] / task.GetInt("Score");
  return static_cast<int>(task.GetInt("Limit") ? std::min<int64_t>(times, task.GetInt("Limit")) : times);
}

void AddTasks(Session& session, protocol::ProEventDetailInfo& detail) {
  for (const auto& [id, deed] : kTaskDeeds) {
    const zgame::DataRow row = GetGameData(DataFileEventTask, id);
    protocol::EventTask& task = *detail.mutable_info()->add_tasklist();
    task.set_taskid(id);
    task.set_curfinish(TimesDone(session, row));
    // A task without a limit is never marked as finished, since it can be done again.
    task.set_status(row.GetInt("Limit") && task.curfinish() == row.GetInt("Limit"));
  }
}

void CountForTasks(Session& session, const Deed& deed) {
  if (!RunsNow(session, kTasks)) return;
  for (const auto& [id, counted] : kTaskDeeds) {
    if (counted != deed.kind) continue;
    const zgame::DataRow row = GetGameData(DataFileEventTask, id);
    const int before = TimesDone(session, row);
    // The deeds must be added between the two calls of TimesDone, whose difference is the number
    // of mails. With a Score of 100, going from 90 to 310 sends three. Each kind may be in
    // kTaskDeeds only once, or its deeds would be added twice.
    DeedsIn(*session.role, kTasks)[deed.kind] += deed.amount;
    for (int done = before; done < TimesDone(session, row); ++done)
      PostGift(session, EventName(kTasks), "You have done a task.", GetItemList(row.GetChar("AwardItem")));
  }
}

// After a long absence, the player can stay here or start again in the newest kingdom.
void GreetReturningPlayer(Session& session) {
  constexpr int64_t kLong = 60 * kDay, kOpen = 7 * kDay;
  // The visit is recorded even when no offer follows, so one absence brings one offer. On the
  // first login, the old value is 0 and nothing is sent.
  const int64_t now = zgame::DeviceTime(), last = std::exchange(session.role->records.Of<int64_t>("lastVisit"), now);
  if (!last || now - last < kLong) return;
  protocol::ReturnWelcome offer;
  offer.set_starttime(now - 1);
  offer.set_endtime(now + kOpen);
  // The last entry of kServers counts as the newest kingdom, so the order of that array matters.
  offer.set_latestserver(World::kServers[std::size(World::kServers) - 1]);
  session.Send(RETURN_EVENT_WELCOME_NTF, offer);
}
void Stay(Session&) {}  // the client expects no response
}  // namespace

ANSWERS(Services) {
  EventOf(kTasks).detail = AddTasks;
  answers.atDeed.push_back(&CountForTasks);
  EventOf(SOLO_EVENT_DIAMONDS_CONSUMPTION).detail = [](Session&, protocol::ProEventDetailInfo& detail) {
    AddRankRewards(*detail.mutable_info()->mutable_rankrewards());
  };
  answers.atLogin.push_back(&GreetReturningPlayer);
  answers.Add(NOTICE_UPDATE_EVENT_REQ, &SendNotice);
  answers.Add(NOTICE_UPDATE_EVENT_GET_AWARD_REQ, &RewardUpdate);
  answers.Add(RETURN_EVENT_SELECT_NOW_REQ, &Stay);
  OnlyDuring(SOLO_EVENT_UPDATE_NOTICE, answers, {NOTICE_UPDATE_EVENT_GET_AWARD_REQ});
}

}  // namespace practice
