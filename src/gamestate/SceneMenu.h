#pragma once

// Opens the main menu bar for a game state, and refreshes buttons and red dots that may have changed while it was closed.
void SceneMenu_Open(int gameState);
