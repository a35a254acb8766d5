#pragma once

// The frame loop: the step of the current state, then what the game does now and then, whatever the state.

void Gamelogic_RunStateUpdate(int state);
void Gamelogic_PingAnswered();
void Gamelogic_MainCityNoTouchTime(double milliseconds);  // 0: the player has just done something
