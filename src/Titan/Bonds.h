#pragma once

// The bonds of a titan: the titans that belong to them, and the bonuses of each level. The server sends both.
void Titan_Ties_Ask(int titanId);  // the response opens the page
void Titan_Ties_OpenPage();
void Titan_Ties_RefreshPageByBond();
void Titan_Ties_ClosePage();
