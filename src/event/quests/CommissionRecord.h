#pragma once
#include "Enum/EventType.h"
#include "Enum/GameConstants.h"
#include "event/quests/Commission.h"
#include "protobuf/event3.pb.h"

// Functions that the pages of the alliance commission share. All these pages belong to the event kCommission.
constexpr int kCommission = ALLIANCE_EVENT_MISSION;

const protocol::AllianceMissionInfo& Commission_Info();
protocol::AllianceMissionInfo& Commission_Edit();
inline bool Commission_IsOver() { return GetCurrServerTime() >= Commission_Info().awardtime(); }
void Commission_AskSoon();  // requests the missions again after one second; until then, further calls do nothing

// Missions. The target is in the unit that players see.
using Mission = protocol::ProAllianceMission;
double Mission_Target(const Mission& mission);
bool Mission_IsFinished(const Mission& mission);
void Mission_Operate(int operation, int place = 0);
void Mission_GiveUp();  // gives up the player's own mission

void Commission_ShowHelp(const Page& page);
void Commission_ShowLevel(const Node& badge, int level);
std::string Commission_LevelName(int level);
void Commission_ShowRankButtons(const Page& page);  // shows the buttons Alliances, Rewards and Members
