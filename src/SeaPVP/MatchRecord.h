#pragma once

// The page with the player's past sea battles.
void SeaMatches_Ask();  // the response opens the page
void Event_SeaPVP_OpenMatchRecord();
