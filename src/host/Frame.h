#pragma once

namespace zgame {

// Runs one frame of the game, in this order: clock, device platform, network, schedules, timers, actions of widgets, actors,
// the game's own update, and a requested change of the game state.
void RunFrame(double seconds);

}  // namespace zgame
