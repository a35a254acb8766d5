/*
 * Advances the game by one frame and handles outside events before the actors, which so see them
 * in the same frame.
 */
#include "host/Frame.h"

#include "host/Clock.h"
#include "host/GameLogic.h"
#include "host/MapLevel.h"
#include "host/Network.h"
#include "host/Platform.h"
#include "host/Screen.h"
#include "host/TimerManager.h"
#include "host/calls.h"

namespace zgame {

void RunFrame(double seconds) {
  CGameLogic& logic = CGameLogic::GetInstance();
  Clock_Step(seconds);
  Platform_Poll();
  Network_Poll();
  logic.getScheduler()->Step(seconds);
  Timers_Update();
  Scene_Update(seconds);
  Actors_Update(seconds);
  Gamelogic_Update(logic.GetCurrentStateType(), 0, seconds);
  // Comes last, so that no step above loses its state halfway.
  logic.ChangeState();
}

}  // namespace zgame
