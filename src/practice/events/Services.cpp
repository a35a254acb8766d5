#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "core/GameData.h"
#include "core/Host.h"
#include "host/Clock.h"
#include "host/DataManager.h"
#include "practice/events/Events.h"
#include "protobuf/event3.pb.h"

// Events that have little of their own: the latest client, tasks that count by themselves, players who return.
namespace practice {
namespace {
bool& HasUpdated(Session& session) { return ThisRound(*session.role).Of<bool>("updateNotice"); }

void SendNotice(Session& session) {
  protocol::NoticeUpdateInfo notice;
  notice.set_minversion(100);
  notice.set_latestversion(101);
  notice.set_isgetaward(HasUpdated(session));
  AddItems(*notice.mutable_items(), {{EventItem(0), 5}, {EventItem(1), 3}});
  session.Send(NOTICE_UPDATE_EVENT_NTF, notice);
}
void RewardUpdate(Session& session) {
  if (std::exchange(HasUpdated(session), true))
    return session.Refuse(NOTICE_UPDATE_EVENT_GET_AWARD_REQ, "You have this reward already.");
  GiveItems(session, {{EventItem(0), 5}, {EventItem(1), 3}}, REASON_COMMON_ITEM);
  SendNotice(session);
}

void AddTasks(Session&, protocol::ProEventDetailInfo& detail) {
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileEventTask); ++i) {
    protocol::EventTask& task = *detail.mutable_info()->add_tasklist();
    task.set_taskid(GetDataManager().GetGameDataByIndex(DataFileEventTask, i).GetInt("ID"));
    task.set_curfinish(i % 3);
    task.set_status(i == 0);
  }
}

// Whoever has been away for long may go on here or begin anew elsewhere.
void Greet(Session& session) {
  constexpr int64_t kLong = 60 * kDay, kOpen = 7 * kDay;
  const int64_t now = zgame::DeviceTime(), last = std::exchange(session.role->records.Of<int64_t>("lastVisit"), now);
  if (!last || now - last < kLong) return;
  protocol::ReturnWelcome offer;
  offer.set_starttime(now - 1);
  offer.set_endtime(now + kOpen);
  offer.set_latestserver(World::kServers[std::size(World::kServers) - 1]);
  session.Send(RETURN_EVENT_WELCOME_NTF, offer);
}
void Stay(Session&) {}  // the client waits for no answer
}  // namespace

ANSWERS(Services) {
  EventOf(SOLO_EVENT_LIMIT_TASK).detail = AddTasks;
  EventOf(SOLO_EVENT_DIAMONDS_CONSUMPTION).detail = [](Session&, protocol::ProEventDetailInfo& detail) {
    AddRankRewards(*detail.mutable_info()->mutable_rankrewards());
  };
  answers.atLogin.push_back(&Greet);
  answers.Add(NOTICE_UPDATE_EVENT_REQ, &SendNotice);
  answers.Add(NOTICE_UPDATE_EVENT_GET_AWARD_REQ, &RewardUpdate);
  answers.Add(RETURN_EVENT_SELECT_NOW_REQ, &Stay);
}

}  // namespace practice
