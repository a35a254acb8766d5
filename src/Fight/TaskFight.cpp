#include "Fight/TaskFight.h"

#include "outside/NotAvailable.h"

void TaskFight_StartFightWithEnemy() { NotAvailable(__func__); }
void TaskFight_FinishThisTaskBossBattle() { NotAvailable(__func__); }
