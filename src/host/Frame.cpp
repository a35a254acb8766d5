#include "host/Frame.h"

#include "host/Clock.h"
#include "host/GameLogic.h"
#include "host/Network.h"
#include "host/Platform.h"
#include "host/calls.h"

namespace zgame {

void Timers_Update() __attribute__((weak));
void Scene_Update(double seconds) __attribute__((weak));
void Actors_Update(double seconds) __attribute__((weak));

void RunFrame(double seconds) {
  CGameLogic& logic = CGameLogic::GetInstance();
  Clock_Step(seconds);
  Platform_Poll();
  Network_Poll();
  logic.getScheduler()->Step(seconds);
  if (Timers_Update) Timers_Update();
  if (Scene_Update) Scene_Update(seconds);
  if (Actors_Update) Actors_Update(seconds);
  Gamelogic_Update(logic.GetCurrentStateType(), 0, seconds);
  logic.ChangeState();
}

}  // namespace zgame
