#pragma once
#include "host/Action.h"
#include "host/Actions.h"

// What covers the screen while a scene loads: a page with a progress bar, or the mist transition.

void Loading_OpenLoadingPage(int lastStep);  // the number of the load's last step
// Opens the page for a new player's first load of the city. Returns its animation.
zgame::ActionTimeline Loading_OpenGuideLoadingPage(int lastStep);
void Loading_Refresh(int step);  // shows the progress of the load

// The mist transition: the mist closes, hides the screen during the load, and opens on the new scene.
void Loading_InitMistParticle();
void Loading_MistClose(Action load, double a, double b);  // calls `load` when the mist has closed, after `a` seconds
void Loading_MistContinue();
void Loading_MistOpen(double a, double b);

// Sets a function that runs once, as soon as the player sees this game state and before the functions of other features.
void Loading_SetEnterFunc(int state, Action entered);
void Loading_PlayFirework();
