#include "Cinematic/BattleGuide.h"

#include "host/Log.h"

// No lesson is held yet.
bool Gamelogic_UpdateAndRunPVEDungeonGuide(int) {
  zgame::Note(__func__);
  return false;
}
bool Gamelogic_UpdateAndRunDungeonResultGuide(int) {
  zgame::Note(__func__);
  return false;
}
bool Gamelogic_UpdateAndRunTaskBossFailedGuide(int) {
  zgame::Note(__func__);
  return false;
}
void GuideSpecialFunction_ResetGuideDragActionInBattle(int, int) { zgame::Note(__func__); }
void GuideSpecialFunction_ResetGuideConvergeActionInBattle(int, int) { zgame::Note(__func__); }
