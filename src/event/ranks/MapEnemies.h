#pragma once
#include <string>

#include "event/EventData.h"

namespace protocol {
class MonsterEventInfo;
class MonsterReward;
class PersianInvasionStatusNtf;
class PVEEventInfo;
}  // namespace protocol

// Events whose enemies stand on the world map: an invasion, a boss, and waves of monsters.
extern Held<protocol::PersianInvasionStatusNtf> g_PersianInvasionStatusNtf;
extern Held<protocol::MonsterEventInfo> g_MonsterEventInfo;
extern Held<protocol::PVEEventInfo> g_PVEEventInfo;
extern Held<protocol::MonsterReward> g_MonsterKillReward;  // for the last blow

// What is held is kept up to date by the server. Who needs the invasion's state on the map asks for it so:
//   Event_Ask(ALLIANCE_EVENT_PERSIA, {AskInvasion}, Open);
extern const EventAsk AskInvasion, AskBoss, AskWaves;

void Event_ShowItem(const std::string& text, int itemID);  // what the player's blow at the boss has brought
