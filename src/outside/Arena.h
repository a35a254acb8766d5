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

// The arenas: single matches (Arena_...), and matches of three players against three (PersonArena_...).
void Arena_Main_EventOpen(const protocol::SimpleEventInfo& event);
void Arena_MainList();
void Arena_MainInfo(const protocol::ProEventRankListInfo& ranks);
void Arena_Battle_RefreshList();

void PersonArena_Hall_Open();
bool PersonArena_Hall_HasTeam();  // true shows the red dot of the arena's event
int PersonArena_Hall_GetMyRankLv();
// Icons and text keys of the arena classes.
extern const std::vector<std::string> g_PersonArena_Hall_tableLvIcon, g_PersonArena_Hall_tableLvName;
// The rewards that Event_SeaPVP__OpenPrizeDetail shows. The stand-in page doesn't request them.
extern Held<protocol::GroupArenaAwardInfo> m_NewPrizeInfo;
// Called when the translation of a message in a group or room has arrived.
void PersonArena_Hall_BulletTextTest(const zgame::ChatMessage& translated);
void PersonArena_Hall_PerClear();
void PersonArena_RankPrize_PerClear();

// ---- Only for stand-in pages
void Arena_Main_Open(bool again = false);
void Arena_ShowFighter(const zgame::Node& row, const Fighter& fighter, int64_t power);  // fills Portrait, Name and Power
