#pragma once
#include "Enum/Zorder.h"
#include "host/Widget.h"

// Locks the screen for a guide: either everything except the control that it points at, or the whole screen. The lock ends
// as soon as the guide stops leading. The guide ends if the player taps elsewhere too often.
struct GuideLock {
  bool canUnlock = true;
  int taps = 9;  // number of taps elsewhere that end the guide
  int zOrder = enZorderUI;
};

// How a guide points at a control.
enum : int {
  kPointWithRing = 1,
  kPointWithFinger = 2,
  kPointWithFingerAndRing = 3,
  kPointWithSlidingFinger = 99,
};

// Points at a control. Returns false if the control is empty or if the player can't tap it now.
bool Cinematic_Guide_PointAt(const zgame::Node& control, int focusType = kPointWithRing);
bool Cinematic_Guide_AsksForTouch();  // returns whether it points at a control that the player can tap now
void Cinematic_Guide_NoticeTouch(const zgame::Node& control);
bool Cinematic_Guide_IsFollowed();  // true: the player has tapped the control, but the guide hasn't continued yet

// Locks the whole screen, or everything except the last control that the guide pointed at. Replaces the previous lock.
bool Cinematic_Guide_LockRect(bool allScreen, const GuideLock& lock = {});
void Cinematic_Guide_Unlock(bool allScreen);  // ends a lock of that kind; false: also removes the highlight

void Cinematic_Guide_FreeScreen();  // ends the lock, removes the highlight and enables touches

struct ScreenRect {
  zgame::Point corner;  // the lower left corner
  zgame::Size size;
};
ScreenRect Cinematic_Guide_GetRealScreenRect(const zgame::Node& control);  // the whole screen if `control` is empty
