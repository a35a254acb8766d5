// The tasks to construct and upgrade buildings, and the reward for each of them.
#include "Enum/Cmd.h"
#include "Enum/DataFile.h"
#include "Enum/EventType.h"
#include "Enum/Item.h"
#include "Enum/Task.h"
#include "core/Host.h"
#include "host/DataManager.h"
#include "practice/Purse.h"
#include "practice/Session.h"
#include "practice/events/Events.h"
#include "protobuf/quest.pb.h"

namespace practice {
namespace {
// The INT_Type of the quest rows that are handled here; TasksOf skips the others.
constexpr int kBuild = 1;

// The same items for each task. Whether the event adds its extra item is decided at the moment of
// the claim, not when the building was completed.
ItemList Reward(Session& session) {
  constexpr ItemCount kBallot{4185, 1};
  ItemList items{{201, 1}, {202, 1}, {301, 1}};
  if (RunsNow(session, SOLO_EVENT_LIVABLE_SERVER)) items.push_back(kBallot);
  return items;
}

// The tasks whose reward was claimed. Those that were complete when the player's tasks were first read count as claimed.
using Paid = std::optional<std::set<int>>;

// Works out the status of each task afresh from the buildings; only the claims are stored. For a
// row that wants type 3 at level 5, a building of type 3 at level 6 is enough. If it already stood
// at the first reading, the task counts as claimed; if it was reached later, the reward is
// available until ClaimReward records it.
protocol::QuestListAckInfo TasksOf(Role& role) {
  Paid& paid = role.records.Of<Paid>("CityTasks");
  // Must be read before emplace, which would hide that this is the first reading.
  const bool isKnown = paid.has_value();
  if (!isKnown) paid.emplace();
  protocol::QuestListAckInfo tasks;
  for (int i = 0; i < GetDataManager().GetDataSize(DataFileQuest); ++i) {
    const zgame::DataRow row = GetDataManager().GetGameDataByIndex(DataFileQuest, i);
    const auto isThere = [&](const protocol::BuildingInfo& building) {
      return building.type() == row.GetInt("INT_Param1") && building.level() >= row.GetInt("INT_Param2");
    };
    if (row.GetInt("INT_Type") != kBuild) continue;
    const int id = row.GetInt("ID");
    const bool done = std::ranges::any_of(role.buildings.buildings(), isThere);
    if (done && !isKnown) paid->insert(id);
    protocol::QuestBasicInfo& task = *tasks.add_listinfo();
    task.set_id(id);
    task.set_status(paid->contains(id) ? TASK_STATUS_AWARD : done ? TASK_STATUS_AVAILABLE : TASK_STATUS_RUNNING);
  }
  return tasks;
}

void SendTasks(Session& session) { session.Send(QUEST_LIST_NTF, TasksOf(*session.role)); }

void ClaimReward(Session& session, const protocol::QuestGetRewardReqInfo& request) {
  const protocol::QuestListAckInfo tasks = TasksOf(*session.role);
  const auto task = std::ranges::find(tasks.listinfo(), request.id(), &protocol::QuestBasicInfo::id);
  if (task == tasks.listinfo().end() || task->status() != TASK_STATUS_AVAILABLE)
    return session.Refuse(QUEST_GET_REWARD_REQ, "There is nothing to claim.");
  // TasksOf has filled the optional above, so it can be dereferenced. The claim is recorded before
  // SendTasks, so that the list sent to the game shows it and a repeated request is refused.
  session.role->records.Of<Paid>("CityTasks")->insert(request.id());
  GiveItems(session, Reward(session), REASON_COMMON_ITEM);
  SendTasks(session);
}

// Of the deeds, only a completed build can change what TasksOf finds in the city.
void SendAfterBuild(Session& session, const Deed& deed) {
  if (deed.kind == Deed::Build) SendTasks(session);
}
}  // namespace

ANSWERS(CityTasks) {
  // For a new player, this reading at login also settles which tasks count as claimed, before
  // later builds complete more.
  answers.atLogin.push_back(&SendTasks);
  answers.atDeed.push_back(&SendAfterBuild);
  answers.Add(QUEST_GET_REWARD_REQ, &ClaimReward);
}

}  // namespace practice
