#pragma once

namespace zgame {
class CHeroTeam;
}

// Guides that begin with a battle, and lessons that are held in one.
bool Gamelogic_UpdateAndRunPVEDungeonGuide(int dungeonId);     // its fight has begun; false when no guide starts
bool Gamelogic_UpdateAndRunDungeonResultGuide(int dungeonId);  // it was won, and a building can be built for the first time
bool Gamelogic_UpdateAndRunTaskBossFailedGuide(int enemyID);   // the boss of a chapter has won

// The player has done something else than the lesson asks for: it shows him again.
void GuideSpecialFunction_ResetGuideDragActionInBattle(int ownHeroID, int enemyHeroID);
void GuideSpecialFunction_ResetGuideConvergeActionInBattle(int ownHeroID, int enemyHeroID);

// In the first battle the player learns to send a hero to an enemy, in the second to send all.
enum class BattleLesson { None, Drag, Converge };
BattleLesson BattleGuide_GetLesson();  // until he has done it
bool BattleGuide_AsksForOrder();       // a finger shows him which
void BattleGuide_GoOn();               // the battle, though nobody has learnt anything
bool BattleGuide_HasLostItsBattle();   // the player has left it

void GuideSpecialFunction_ShowGuideLinePointAndFinger(const zgame::CHeroTeam& own, const zgame::CHeroTeam& enemy);
void GuideSpecialFunction_ShowConvergeFingerToEnemey(const zgame::CHeroTeam& enemy);
