#pragma once
#include "Enum/EventType.h"
#include "Enum/GameConstants.h"
#include "event/quests/Commission.h"
#include "protobuf/event3.pb.h"

// What the pages of the commission share. All of them belong to this event.
constexpr int kCommission = ALLIANCE_EVENT_MISSION;

const protocol::AllianceMissionInfo& Commission_Info();
protocol::AllianceMissionInfo& Commission_Edit();
inline bool Commission_IsOver() { return GetCurrServerTime() >= Commission_Info().awardtime(); }
void Commission_AskSoon();  // for news of what is shown; once a second at most

// A mission, how far it is to be brought, and what becomes of it.
using Mission = protocol::ProAllianceMission;
double Mission_Target(const Mission& mission);
bool Mission_IsFinished(const Mission& mission);
void Mission_Operate(int operation, int place = 0);
void Mission_GiveUp();  // the player's own

void Commission_ShowHelp(const Page& page);
void Commission_ShowLevel(const Node& badge, int level);
std::string Commission_LevelName(int level);
void Commission_ShowRankButtons(const Page& page);  // Alliances, Rewards and Members
