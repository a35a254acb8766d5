#pragma once

// The support desk, where players write to the game's helpers.
void Util_HelpshiftUpdateNewMessageCount();  // asks how many answers the player hasn't read
void Util_HelpshiftKeepCount();              // asks now and every 5 minutes from now on
