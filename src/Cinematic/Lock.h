#pragma once
#include "Enum/Zorder.h"
#include "host/Widget.h"

// What a guide leaves the player to touch. It points at a control and locks the screen around it, or all of it while it
// shows him something. A lock never outlives its guide's turn, and whoever touches often enough beside it is rid of the
// guide.
struct GuideLock {
  bool canUnlock = true;
  int taps = 9;  // beside the control
  int zOrder = enZorderUI;
};

// How a guide points at a control.
enum : int {
  kPointWithRing = 1,
  kPointWithFinger = 2,
  kPointWithFingerAndRing = 3,
  kPointWithSlidingFinger = 99,
};

// A ring on the control, by the focus type also a finger. False for none, and for one that can't be touched now.
bool Cinematic_Guide_PointAt(const zgame::Node& control, int focusType = kPointWithRing);
bool Cinematic_Guide_AsksForTouch();  // what it points at is at hand, and wasn't touched yet
void Cinematic_Guide_NoticeTouch(const zgame::Node& control);
bool Cinematic_Guide_IsFollowed();  // it was touched, and the guide hasn't gone on yet

// Around the control pointed at last, or the whole screen. It takes the place of the lock before.
bool Cinematic_Guide_LockRect(bool allScreen, const GuideLock& lock = {});
void Cinematic_Guide_Unlock(bool allScreen);  // that kind of lock

void Cinematic_Guide_FreeScreen();  // nothing is locked or switched off any more

struct ScreenRect {
  zgame::Point corner;  // the lower left one
  zgame::Size size;
};
ScreenRect Cinematic_Guide_GetRealScreenRect(const zgame::Node& control);  // the whole screen for none
