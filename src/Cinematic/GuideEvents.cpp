#include "Cinematic/Guide.h"

#include "host/Log.h"

// No guide runs yet, so that none waits for anything.
bool Gamelogic_IsGuideRunning() { return false; }

bool Cinematic_Guide_FinishWaitingEvent(int event) {
  zgame::Log("No guide waits for event " + std::to_string(event));
  return false;
}
