#pragma once

// What a hero gains by the constellations that he wears together, in three levels.
void Constellation_AskResonance(int heroID);  // its answer opens the page
void Constellation_OpenResonance(int heroID);
void Constellation_Ties_RefreshPageByBond(int tab = 1);
