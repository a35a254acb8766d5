#pragma once

namespace zgame {
class CHeroTeam;
}

// Guides that start in or after a battle, and the lessons in the first two hero battles. The next three functions return
// whether a guide has started.
bool Gamelogic_UpdateAndRunPVEDungeonGuide(int dungeonId);     // called when a battle in that stage has begun
bool Gamelogic_UpdateAndRunDungeonResultGuide(int dungeonId);  // called when a victory has dropped a building's plan
bool Gamelogic_UpdateAndRunTaskBossFailedGuide(int enemyID);   // called when a boss has won; the ID of the chapter or enemy

// Called after a wrong order during a lesson. They show the right order again, and end the lesson with the sixth wrong one.
void GuideSpecialFunction_ResetGuideDragActionInBattle(int ownHeroID, int enemyHeroID);
void GuideSpecialFunction_ResetGuideConvergeActionInBattle(int ownHeroID, int enemyHeroID);

// In the first hero battle, the player learns to send one hero to an enemy; in the second one, to send all heroes to one
// enemy.
enum class BattleLesson { None, Drag, Converge };
BattleLesson BattleGuide_GetLesson();  // None without a lesson, and after the right order
bool BattleGuide_AsksForOrder();       // returns whether a finger shows the order to give
void BattleGuide_GoOn();               // ends the lesson without the order, and resumes the battle
bool BattleGuide_HasLostItsBattle();   // returns whether the player has left the battle of the running lesson

void GuideSpecialFunction_ShowGuideLinePointAndFinger(const zgame::CHeroTeam& own, const zgame::CHeroTeam& enemy);
void GuideSpecialFunction_ShowConvergeFingerToEnemey(const zgame::CHeroTeam& enemy);
