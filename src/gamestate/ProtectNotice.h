#pragma once

// Warns a new player on each of the last seven days before the protection of the city ends.
void GameLogic_Print_PopKingProtectNoticePage();  // called when the player enters the city
