#pragma once
#include <cstdint>
#include <functional>
#include <initializer_list>

// What features do in each frame. A module says so, at its place in this order:
//   Frame_On(FramePlace::BulletTexts, 1000, [](double) { BulletTextSystem_Update(); });
//   Frame_InStates({enGameState_Logo}, FramePlace::State, gamestate_Update_GameLogo);
enum class FramePlace {
  State,
  City,
  Battle,
  Scripts,
  Marquee,
  AttackWarning,
  Marches,
  SpeedUpButton,
  AllianceWar,
  BulletTexts,
  SeaBattle,
  Football,
};
// In every state, so many milliseconds of server time after the last time; 0: each frame.
void Frame_On(FramePlace place, int64_t interval, std::function<void(double seconds)> step);
// In these alone. They come first.
void Frame_InStates(std::initializer_list<int> states, FramePlace place, std::function<void()> step);

void Frame_RunState(int state);
void Frame_Run(double seconds);

// Whether so much time has passed; then it is counted anew. The server may set its clock back: then the interval begins anew.
bool Frame_IsDue(int64_t& last, int64_t now, int64_t interval);
