#pragma once

// Monsters that come in waves.
void Event_MonsterOpen();
void Event_Monster_Refresh();
