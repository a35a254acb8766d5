#pragma once
#include <string_view>

#include "host/FightData.h"

namespace protocol {
class FightReport;
}

// The battle against a chapter boss, which the server has already decided. The army marches to the boss, whose health then
// falls in steps to its value after the battle.
constexpr int TASK_BOOS_ROUND_COUNT = 8;
void MessageOnCHAPTER_BOSS_CHALLENGE_NEW_ACK1(std::string_view body);  // starts the battle
void TaskFight_SetCurrentChapterMissionChapterID(int chapter);
void TaskFight_StartFightWithEnemy();       // called when the army has reached the boss
void TaskFight_FinishThisTaskBossBattle();  // called when the battle is over

// Create the army's march to the boss, and the battle there. Without an army, they return an empty march and false.
zgame::CFightUserData TaskFight_CreateMarchNftInfo(const protocol::FightReport& report, int startX, int startY, int endX,
                                                   int endY, int marchTime);
bool TaskFight_CreateFightData(const protocol::FightReport& report, int x, int y);
