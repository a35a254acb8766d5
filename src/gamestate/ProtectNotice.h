#pragma once

// Tells a new player each day of the last week that his city's protection ends soon.
void GameLogic_Print_PopKingProtectNoticePage();  // when he enters his city
