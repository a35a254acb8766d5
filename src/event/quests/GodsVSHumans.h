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

// Gods against humans. As a human the player works for himself and climbs a track of awards; as a god he has a partner, and
// each of them a task.
bool Event_GodsVSHumansHasReward();  // on the humans' track

// ---- The gods' side (GodsTeams.cpp)
void Event_GodsVSHumansRefresh2(const Page& page);
void Event_GodsVSHumansShareOpen();                       // into which chat an invitation goes
void Event_GodsVSHumansSetTeamMasterID(int64_t captain);  // whose invitation the player looks at
void Event_GodsVSHumansTeamDetailOpen(const protocol::GetGroupArenaTeamDetailAck& team);  // to join it
void Event_GodsVSHumansTeamRewardsOpen();                                                 // what their points bring

// ---- The humans' track (HumanAwards.cpp)
void Event_GodsVSHumansAwardOpenReq();
void Event_GodsVSHumansAwardOpen();
void Event_GodsVSHumansAwardOpenAck(Held<protocol::AmgBoxList> track);
void Event_GodsVSHumansRewardAck(const protocol::AmgGetReward& claimed);
void GodsVSHumansRefreshPartice(const Page& page);  // the glow of its chest

// ---- What their pages share
extern const EventAsk GodsVSHumans_AskTrack;
const protocol::ManAndGodAck& GodsVSHumans_Sides();
void GodsVSHumans_Ask();  // anew for both sides, behind the waiting indicator
// A row with Text and Progress of a side's task at that place; hidden where there is none.
using SideTasks = google::protobuf::RepeatedPtrField<protocol::ManAndGodTask>;
void GodsVSHumans_ShowTask(const Node& row, const SideTasks& tasks, int place = 0);
