#pragma once
#include <cstdint>

#include <google/protobuf/repeated_field.h>

#include "UISystem/UIManager.h"
#include "event/EventData.h"
#include "host/Held.h"

namespace protocol {
class AmgBoxList;
class AmgGetReward;
class GetGroupArenaTeamDetailAck;
class ManAndGodAck;
class ManAndGodTask;
}  // namespace protocol

// The event of gods against humans. Each player takes part on both sides. On the humans' side, tasks bring points for a
// reward track. On the gods' side, two players form a team, and each has a task.
bool Event_GodsVSHumansHasReward();  // returns whether a reward on the humans' track can be claimed

// ---- The gods' side (GodsTeams.cpp)
void Event_GodsVSHumansRefresh2(const Page& page);
void Event_GodsVSHumansShareOpen();                       // asks in which chat to share an invitation
void Event_GodsVSHumansSetTeamMasterID(int64_t captain);  // sets the player whose invitation is opened
// Shows a team that the player can join.
void Event_GodsVSHumansTeamDetailOpen(const protocol::GetGroupArenaTeamDetailAck& team);
void Event_GodsVSHumansTeamRewardsOpen();  // shows the rewards for the team's points

// ---- The humans' track (HumanAwards.cpp)
void Event_GodsVSHumansAwardOpenReq();
void Event_GodsVSHumansAwardOpen();
void Event_GodsVSHumansAwardOpenAck(Held<protocol::AmgBoxList> track);
void Event_GodsVSHumansRewardAck(const protocol::AmgGetReward& claimed);
void GodsVSHumansRefreshPartice(const Page& page);  // refreshes the glow of the reward track's chest

// ---- Functions that the pages share
extern const EventAsk GodsVSHumans_AskTrack;
const protocol::ManAndGodAck& GodsVSHumans_Sides();
void GodsVSHumans_Ask();  // requests the data of both sides again and shows the spinner
// Shows the task at an index, starting at 0, in a row with the controls Text and Progress. Hides the row if there is no such
// task.
using SideTasks = google::protobuf::RepeatedPtrField<protocol::ManAndGodTask>;
void GodsVSHumans_ShowTask(const Node& row, const SideTasks& tasks, int place = 0);
