#pragma once
#include <cstdint>
#include <functional>
#include <initializer_list>

// Registers what a module does in each frame. The steps of a frame run in the order of FramePlace:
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
// Runs `step` in all game states. `interval` is in milliseconds of server time; 0 runs it in each frame.
void Frame_On(FramePlace place, int64_t interval, std::function<void(double seconds)> step);
// Runs `step` in each frame in these game states, before all steps that Frame_On registers.
void Frame_InStates(std::initializer_list<int> states, FramePlace place, std::function<void()> step);

void Frame_RunState(int state);
void Frame_Run(double seconds);

// Returns whether `interval` has passed since `last`, and then sets `last` to `now`. If the server sets its clock back, the
// interval restarts.
bool Frame_IsDue(int64_t& last, int64_t now, int64_t interval);
