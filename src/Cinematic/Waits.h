#pragma once
#include <string>

#include "Cinematic/Script.h"

// What a script waits for: a time, a page, something that a feature, the server or the player does.
void Cinematic_TimeOver(int64_t timer);

namespace cinematic {

struct WaitingTime {
  static constexpr int cmd = Cinematic_CMD_WaitingTime;
  double seconds = 0;
  int slot = 0;  // waits that may overlap take different ones
  bool Run() const;
};

// The same in two steps, with other commands between them.
struct WaitingForCertainTimeStart {
  static constexpr int cmd = Cinematic_CMD_WaitingForCertainTimeStart;
  bool Run() const;
};
struct WaitingForCertainTime {
  static constexpr int cmd = Cinematic_CMD_WaitingForCertainTime;
  double seconds = 0;
  bool Run() const;
};

struct WaitingUntil {  // that no longer holds
  static constexpr int cmd = Cinematic_CMD_WaitingUntil;
  bool (*holds)() = nullptr;
  bool Run() const { return !holds(); }
};

// Something that happened before counts too: reset it before whatever brings it about.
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

// A touch of the control with that tag, also one from before: reset it where only a new one counts.
struct WaitingCtrlTouchEnd {
  static constexpr int cmd = Cinematic_CMD_WaitingCtrlTouchEnd;
  int tag = 0;
  std::string page{};  // on that one alone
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

// Tells the statistics how far the player has come.
struct TrackEvent {
  static constexpr int cmd = Cinematic_CMD_TrackEvent;
  std::string name;
  bool Run() const;
};

}  // namespace cinematic
