#pragma once

// The main page of the royal city: who holds it, how the war stands, and what he can do there.
void Olympus_OpenMenuPage();
void Olympus_UI_Donation();              // donations to it
void Olympus_UI_CloseOlympusMenuPage();  // and the menu of its map, once a command has been given there
