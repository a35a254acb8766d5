#pragma once
#include "host/Action.h"

// What the player sees while something loads: the page "UI/ui_Loading" with its bar, or mist over the screen.
void Loading_Load();

void Loading_OpenLoadingPage(int lastStep);       // the number of the load's last step
void Loading_OpenGuideLoadingPage(int lastStep);  // for a city that a guide leads into
void Loading_Refresh();                           // after each step

// The mist closes over the screen, stays as long as the load lasts, and opens on the new scene.
void Loading_InitMistParticle();
void Loading_MistClose(Action closed, double a, double b);  // runs the operation once nothing is to be seen
void Loading_MistContinue();
void Loading_MistOpen(double a, double b);

// Runs once a state has been entered: g_Loading_EnterFuncType_FocusAnim points at a tile.
void Loading_SetEnterFunc(int state, int kind, int x, int y);
void Loading_PlayFirework();
