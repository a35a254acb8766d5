#pragma once

// The battles of a dungeon run, against normal enemies and against bosses.
void RunFight_Send(int roundKind);  // opens the page that sends an army; `roundKind` is 0 against a boss

void Event_RoguelikeMain_OpenBossRoundPage();
void Event_RoguelikeMain_OpenBossScoutInfo();  // shows the heroes and soldiers of the boss
