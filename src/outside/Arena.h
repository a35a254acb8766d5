#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "host/Held.h"
#include "host/Widget.h"

struct Fighter;
namespace protocol {
class GroupArenaAwardInfo;
class ProEventRankListInfo;
class SimpleEventInfo;
}  // namespace protocol
namespace zgame {
struct ChatMessage;
}

// The arenas: one player against another, and groups.
void Arena_Main_EventOpen(const protocol::SimpleEventInfo& event);
void Arena_MainList();
void Arena_MainInfo(const protocol::ProEventRankListInfo& ranks);
void Arena_Battle_RefreshList();

void PersonArena_Hall_Open();
bool PersonArena_Hall_HasTeam();  // the group arena has something to act on
int PersonArena_Hall_GetMyRankLv();
extern const std::vector<std::string> g_PersonArena_Hall_tableLvIcon, g_PersonArena_Hall_tableLvName;  // of its classes
extern Held<protocol::GroupArenaAwardInfo> m_NewPrizeInfo;                   // nobody asks the server for it yet
void PersonArena_Hall_BulletTextTest(const zgame::ChatMessage& translated);  // of a group or room
void PersonArena_Hall_PerClear();
void PersonArena_RankPrize_PerClear();

// ---- Only for stand-in pages
void Arena_Main_Open(bool again = false);
void Arena_ShowFighter(const zgame::Node& row, const Fighter& fighter, int64_t power);  // Portrait, Name, Power
