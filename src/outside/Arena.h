#pragma once
#include <vector>

#include "core/GameData.h"

namespace protocol {
class SimpleEventInfo;
}
namespace zgame {
struct ChatMessage;
}

// The arenas: one player against another, groups, and the tower that is climbed.
void Arena_Main_Open(bool again = false);
void Arena_Main_EventOpen(const protocol::SimpleEventInfo& event);
void Arena_MainList();
void Arena_MainInfo();
void Arena_Battle_RefreshList();

void PersonArena_Hall_Open();
bool PersonArena_Hall_HasTeam();  // the group arena has something to act on
int PersonArena_Hall_GetMyRankLv();
void PersonArena_Hall_BulletTextTest(const zgame::ChatMessage& translated);  // of a group or room
void PersonArena_Hall_PerClear();
void PersonArena_RankPrize_PerClear();

void ClimbTower_ReqTowerPageInfo();
void ClimbTower_OpenRankPage();
void ClimbTower_RefreshBottom();
void ClimbTower_SetIsChallenging(bool challenging);
std::vector<ItemCount> ClimbTower_GetAwardList();  // of a fight that was skipped
int ClimbTower_GetFightState();                    // its result: ATK_WIN or DEF_WIN
void ClimbTower_Reset();

