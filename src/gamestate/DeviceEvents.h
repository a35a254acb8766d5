#pragma once

// Reactions to events of the device other than touches: released keys, and the return of the game to the foreground.

void Gamelogic_QuitGameOnAnnoucement();  // asks whether to quit the game
void Gamelogic_queryUpdate();            // lets the device platform look for a newer version of the game
