#pragma once
#include "host/Action.h"
#include "host/Actions.h"

// What the player sees while something loads: the page "UI/ui_Loading" with its bar, or mist over the screen.

void Loading_OpenLoadingPage(int lastStep);                        // the number of the load's last step
zgame::ActionTimeline Loading_OpenGuideLoadingPage(int lastStep);  // for a city that a guide leads into
void Loading_Refresh(int step);                                    // after each

// The mist closes over the screen, stays as long as the load lasts, and opens on the new scene.
void Loading_InitMistParticle();
void Loading_MistClose(Action load, double a, double b);  // loads once nothing is to be seen
void Loading_MistContinue();
void Loading_MistOpen(double a, double b);

// Runs once a state has been entered, before anything else that waits for it.
void Loading_SetEnterFunc(int state, Action entered);
void Loading_PlayFirework();
