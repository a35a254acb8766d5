/*
 * Answers for guides while none runs: requests are only logged or noted, those with a result
 * report failure, and the one thing kept is the ID of the unconfirmed guide.
 */
#include "Cinematic/Guide.h"

#include "host/Kept.h"
#include "host/Log.h"

// No guide runs yet, so that none waits for anything.
bool Gamelogic_IsGuideRunning() { return false; }
void Cinematic_StopGuide() {}

bool Cinematic_Guide_FinishWaitingEvent(int event) {
  zgame::Log("No guide waits for event " + std::to_string(event));
  return false;
}

void Guide_Filter_FilterGuide() { zgame::Note(__func__); }
bool Gamelogic_InitGuide(bool) {
  zgame::Note(__func__);
  return false;
}
bool Gamelogic_UpdateAndRunServerTriggerGuide(int) {
  zgame::Note(__func__);
  return false;
}

namespace {
// Cinematic_FinishGuide sets this just before it sends its request.
Kept<int> unconfirmedGuide;
}
int Cinematic_Guide_GetUnFinishGuideID() { return unconfirmedGuide; }
void Cinematic_Guide_SetUnFinishGuideID(int guideID) { unconfirmedGuide = guideID; }

void Guide_SpecialProcessFunc_SetGuideMonsterPos(int, int) { zgame::Note(__func__); }
