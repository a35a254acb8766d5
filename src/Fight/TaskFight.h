#pragma once
#include <string_view>

#include "host/FightData.h"

namespace protocol {
class FightReport;
}

// The fight against a chapter's boss, on a field of its own. The server has decided it; the army marches to him, and his
// life drops step by step to what the server has left him.
constexpr int TASK_BOOS_ROUND_COUNT = 8;
void MessageOnCHAPTER_BOSS_CHALLENGE_NEW_ACK1(std::string_view body);  // begins it
void TaskFight_SetCurrentChapterMissionChapterID(int chapter);
void TaskFight_StartFightWithEnemy();       // the army engages him
void TaskFight_FinishThisTaskBossBattle();  // one of them has lost

// The army's way to the boss, and the fight there: false when the report has no army.
zgame::CFightUserData TaskFight_CreateMarchNftInfo(const protocol::FightReport& report, int startX, int startY, int endX,
                                                   int endY, int marchTime);
bool TaskFight_CreateFightData(const protocol::FightReport& report, int x, int y);
