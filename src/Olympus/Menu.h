#pragma once

// The main page of the royal city: its holder, the state of the war, and buttons for the king's skills, titles, announcement
// and mails.
void Olympus_OpenMenuPage();
void Olympus_UI_Donation();              // opens the page for donations
void Olympus_UI_CloseOlympusMenuPage();  // also closes the menu of the royal city on the world map
