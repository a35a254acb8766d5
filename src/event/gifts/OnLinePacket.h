#pragma once
#include "host/Geometry.h"

// The chest that the cave gives for time spent in the game.
void OnLinePacket_Init();      // counts down to the next one
bool OnLinePacket_NeedShow();  // it is due
void OnLinePacket_CanGet();    // shows its figure as ready

extern zgame::Point g_OnLineNpcPos;  // where the figure stands in the city
