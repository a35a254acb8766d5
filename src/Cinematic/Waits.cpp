/*
 * Implements the waits of the scripts without blocking: a wait command checks its condition and
 * returns false until it is met, so it has to be run again. Timed waits keep their progress in a
 * shared state, in milliseconds of server time, while events, taps and pages are looked up through
 * other modules.
 */
#include "Cinematic/Waits.h"

#include "Cinematic/Guide.h"
#include "Cinematic/Trailer.h"
#include "UISystem/UIManager.h"
#include "core/Analytics.h"
#include "core/Module.h"
#include "core/Schedule.h"
#include "core/Time.h"

namespace {
// TIME_NONE must stay 0, because a slot that is new in the map starts with that value.
enum { TIME_NONE, TIME_WAITING, TIME_OVER };

struct State {
  std::map<int, int> m_timeState;  // by slot
  int64_t m_waitingStartTime = 0;
} state;

bool IsShown(std::string_view page) { return UI_GetPageLayerByName(page).isVisible(); }
}  // namespace

// The timer's ID contains the slot, which is taken out again here.
void Cinematic_TimeOver(int64_t timer) { state.m_timeState[TimerManager_Number(timer)] = TIME_OVER; }

namespace cinematic {

bool WaitingTime::Run() const {
  if (seconds <= 0) return true;
  int& wait = state.m_timeState[slot];
  if (wait == TIME_NONE) {
    wait = TIME_WAITING;
    // With 2 seconds at server time 10,000, the timer ends at 12,000.
    const int64_t end = GetCurrServerTime() + static_cast<int64_t>(seconds * 1000);
    TimerManager_AddTimer(TimerManager_ID(g_TimerManager_Cinematic, slot), end, NAME(Cinematic_TimeOver));
    return false;
  }
  if (wait != TIME_OVER) return false;
  // Frees the slot, so that the next wait in it starts a new timer.
  wait = TIME_NONE;
  return true;
}

bool WaitingForCertainTimeStart::Run() const {
  state.m_waitingStartTime = GetCurrServerTime();
  return true;
}

bool WaitingForCertainTime::Run() const {
  // A start of 0 means that WaitingForCertainTimeStart hasn't run. The limit is exclusive: for 0.5
  // s from 10,000, the wait still holds at 10,500 and ends at 10,501.
  return state.m_waitingStartTime > 0 && seconds > 0 && GetCurrServerTime() - state.m_waitingStartTime > seconds * 1000;
}

bool WaitingEvent::Run() const {
  return Cinematic_Guide_IsWaitingEvent(event) && Cinematic_Guide_CheckCinematicEventFinished(event);
}
bool ResetEvent::Run() const { return Cinematic_Guide_ResetWaitingEvent(event); }

bool WaitingCtrlTouchEnd::Run() const { return Cinematic_Guide_TakeTouchEnd(tag, page); }
bool ResetCtrlTouchEnd::Run() const {
  Cinematic_Guide_ResetTouchEnd();
  return true;
}

bool WaitingForPageOpen::Run() const { return IsShown(page); }
bool WaitingForPageClose::Run() const { return !IsShown(page); }

bool TrackEvent::Run() const {
  // During the trailer, "0_2_X" is reported as "SLG_0_2_X".
  Util_TrackEvent((Trailer_IsInUse() ? "SLG_" : "") + name);
  return true;
}

}  // namespace cinematic

MODULE(Features, Waits) {
  using namespace cinematic;
  state = {};
  SCRIPT_COMMAND(WaitingTime);
  SCRIPT_COMMAND(WaitingForCertainTimeStart);
  SCRIPT_COMMAND(WaitingForCertainTime);
  SCRIPT_COMMAND(WaitingEvent);
  SCRIPT_COMMAND(ResetEvent);
  SCRIPT_COMMAND(WaitingCtrlTouchEnd);
  SCRIPT_COMMAND(ResetCtrlTouchEnd);
  SCRIPT_COMMAND(WaitingForPageOpen);
  SCRIPT_COMMAND(WaitingForPageClose);
  SCRIPT_COMMAND(TrackEvent);
}
