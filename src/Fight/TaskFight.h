#pragma once

// The fight against a chapter's boss, on a field of its own.
void TaskFight_StartFightWithEnemy();       // the army engages him
void TaskFight_FinishThisTaskBossBattle();  // one of them has lost
