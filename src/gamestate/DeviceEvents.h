#pragma once
#include <string_view>

// What the device reports beside touches: released keys and the return to the foreground.

// The back key closes the top page past its own buttons. A module says in its MODULE what then remains to be done:
//   OnClosedByBackKey("UI/Tower_Option", Tower_Option_ClosePage);
void OnClosedByBackKey(std::string_view page, void (*tidy)());

void Gamelogic_QuitGameOnAnnoucement();  // asks whether to end the game
void Gamelogic_queryUpdate();            // has the platform look for a newer version of the game
