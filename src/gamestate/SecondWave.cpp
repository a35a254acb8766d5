/*
 * Runs the store move only on the first wave after SecondWave_Load, and the guide on each wave.
 */
#include "gamestate/SecondWave.h"

#include <utility>

#include "Cinematic/Guide.h"
#include "login/StoreMove.h"

namespace {
bool storeMoveDue = true;  // once a login
}

void gamestate_maincitystate_SecondWaveMsgEnd() {
  if (std::exchange(storeMoveDue, false)) Amazon_GetOut_Show();
  Gamelogic_InitGuide();
}

void SecondWave_Load() { storeMoveDue = true; }
