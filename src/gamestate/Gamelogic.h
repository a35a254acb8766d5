#pragma once

// The work of each frame: the step of the current game state, then pings, the check for a new day and other periodic work.

void Gamelogic_RunStateUpdate(int state);
void Gamelogic_PingAnswered();
void Gamelogic_MainCityNoTouchTime(double milliseconds);  // sets how long the player has been idle
