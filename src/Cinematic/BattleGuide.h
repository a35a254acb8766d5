#pragma once

// Guides that begin with a battle, and lessons that are held in one.
bool Gamelogic_UpdateAndRunPVEDungeonGuide(int dungeonId);     // its fight has begun; false when no guide starts
bool Gamelogic_UpdateAndRunDungeonResultGuide(int dungeonId);  // it was won, and a building can be built for the first time
bool Gamelogic_UpdateAndRunTaskBossFailedGuide(int enemyID);   // the boss of a chapter has won

// The player has done something else than the lesson asks for: it shows him again.
void GuideSpecialFunction_ResetGuideDragActionInBattle(int ownHeroID, int enemyHeroID);
void GuideSpecialFunction_ResetGuideConvergeActionInBattle(int ownHeroID, int enemyHeroID);
