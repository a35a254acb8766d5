#pragma once
#include <string>

#include "event/EventData.h"

namespace protocol {
class MonsterEventInfo;
class MonsterReward;
class PersianInvasionStatusNtf;
class PVEEventInfo;
}  // namespace protocol

// Events with enemies on the world map: an invasion, a boss, and waves of monsters.
extern Held<protocol::PersianInvasionStatusNtf> g_PersianInvasionStatusNtf;
extern Held<protocol::MonsterEventInfo> g_MonsterEventInfo;
extern Held<protocol::PVEEventInfo> g_PVEEventInfo;
extern Held<protocol::MonsterReward> g_MonsterKillReward;  // the reward for the hit that defeats the boss

// The server keeps this data up to date. Event_Ask requests it only if it is missing:
//   Event_Ask(ALLIANCE_EVENT_PERSIA, {AskInvasion}, Open);
extern const EventAsk AskInvasion, AskBoss, AskWaves;

void Event_ShowItem(const std::string& text, int itemID);  // shows the item that the player got for a hit on the boss
