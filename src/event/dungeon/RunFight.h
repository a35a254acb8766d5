#pragma once

// The fights of a run, against enemies of a kind and against bosses.
void RunFight_Send(int roundKind);  // chooses whom to send; 0: against the boss

void Event_RoguelikeMain_OpenBossRoundPage();
void Event_RoguelikeMain_OpenBossScoutInfo();  // his heroes and troops
