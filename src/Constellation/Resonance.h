#pragma once

// The resonance page: bonuses for the constellations that a hero has equipped together, in several levels.
void Constellation_AskResonance(int heroID);  // the response opens the page
void Constellation_OpenResonance(int heroID);
void Constellation_Ties_RefreshPageByBond(int tab = 1);
