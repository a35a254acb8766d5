#pragma once

// The player's past battles. "UI/Event_SeaPVP_MatchRecord"
void SeaMatches_Ask();  // the answer opens the page
void Event_SeaPVP_OpenMatchRecord();
