#pragma once

namespace zgame {

// One frame of the game, in its fixed order: clock, network, schedules and timers, actions and actors, the game's own
// update, the state change that was asked for.
void RunFrame(double seconds);

}  // namespace zgame
