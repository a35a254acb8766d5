#pragma once

// The main page of the royal city: its holder, the state of the war, and buttons, such as for the king's skills and titles.
void Olympus_OpenMenuPage();
void Olympus_UI_Donation();              // opens the page for donations
void Olympus_UI_CloseOlympusMenuPage();  // also closes the menu of the royal city or a temple on the world map
