#pragma once

// The main menu bar of a scene, with the marks of what has come while no bar was there.
void SceneMenu_Open(int gameState);
