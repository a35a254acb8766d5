#pragma once
#include <string>

#include "Cinematic/Script.h"

// Script commands that wait for a time, a condition, an event, a tap or a page.
void Cinematic_TimeOver(int64_t timer);

namespace cinematic {

struct WaitingTime {
  static constexpr int cmd = Cinematic_CMD_WaitingTime;
  double seconds = 0;
  int slot = 0;  // waits that run at the same time need different slots
  bool Run() const;
};

// Wait in two steps, so that other commands can run while the time passes.
struct WaitingForCertainTimeStart {
  static constexpr int cmd = Cinematic_CMD_WaitingForCertainTimeStart;
  bool Run() const;
};
struct WaitingForCertainTime {
  static constexpr int cmd = Cinematic_CMD_WaitingForCertainTime;
  double seconds = 0;
  bool Run() const;
};

struct WaitingUntil {  // until the condition is false
  static constexpr int cmd = Cinematic_CMD_WaitingUntil;
  bool (*holds)() = nullptr;
  bool Run() const { return !holds(); }
};

// Waits for an event that a feature reports. An earlier event counts too, so reset it before the step that triggers it.
struct WaitingEvent {
  static constexpr int cmd = Cinematic_CMD_WaitingEvent;
  int event = 0;  // Cinematic_WaitingEvent_...
  bool Run() const;
};
struct ResetEvent {
  static constexpr int cmd = Cinematic_CMD_ResetEvent;
  int event = 0;
  bool Run() const;
};

// Waits for a tap on the control with that tag. The player's last tap counts, too, unless ResetCtrlTouchEnd runs first.
struct WaitingCtrlTouchEnd {
  static constexpr int cmd = Cinematic_CMD_WaitingCtrlTouchEnd;
  int tag = 0;
  std::string page{};  // empty: on any page
  bool Run() const;
};
struct ResetCtrlTouchEnd {
  static constexpr int cmd = Cinematic_CMD_ResetCtrlTouchEnd;
  bool Run() const;
};

struct WaitingForPageOpen {
  static constexpr int cmd = Cinematic_CMD_WaitingForPageOpen;
  std::string page;
  bool Run() const;
};
struct WaitingForPageClose {
  static constexpr int cmd = Cinematic_CMD_WaitingForPageClose;
  std::string page;
  bool Run() const;
};

// Reports the player's progress to the analytics.
struct TrackEvent {
  static constexpr int cmd = Cinematic_CMD_TrackEvent;
  std::string name;
  bool Run() const;
};

}  // namespace cinematic
