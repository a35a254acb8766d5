#pragma once

// The bonds of a titan: who belongs to them, and what each of their levels gives. The server tells all of it.
void Titan_Ties_Ask(int titanId);  // the answer opens the page
void Titan_Ties_OpenPage();
void Titan_Ties_RefreshPageByBond();
void Titan_Ties_ClosePage();
