#pragma once

// The chest that the cave gives for time spent in the game.
bool OnLinePacket_NeedShow();  // it is due
void OnLinePacket_CanGet();    // shows its figure as ready
