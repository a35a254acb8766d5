#pragma once
#include <cstdint>

#include "Enum/GameState.h"
#include "host/Scheduler.h"

namespace zgame {

// The game-state machine and the scheduler.
class CGameLogic {
 public:
  static CGameLogic& GetInstance();

  int GetCurrentStateType() const { return m_state; }
  // Only asks: the change is carried out at the end of the frame, after the asker has returned, leave before enter.
  void SetNextState(int state);
  void ChangeState();

  // Puts the game into a state without its leave and enter operations, for tests of a single page.
  void PutInState(int state) { m_state = state; }

  Scheduler* getScheduler() { return &m_scheduler; }
  int64_t GetTimeInMilliseconds() const;  // the device's clock

 private:
  int m_state = enGameState_NULL;
  int m_next = enGameState_NULL;
  Scheduler m_scheduler;
};

}  // namespace zgame
