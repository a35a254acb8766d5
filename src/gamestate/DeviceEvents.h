#pragma once

// What the device reports beside touches: released keys and the return to the foreground.

void Gamelogic_QuitGameOnAnnoucement();  // asks whether to end the game
void Gamelogic_queryUpdate();            // has the platform look for a newer version of the game
