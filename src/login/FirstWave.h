#pragma once

// Handles the end of the first login batch: the client configuration. Then the city loads, or the opening scene for a new
// player. After a quick reconnect, the player stays in the same scene.

extern bool m_isNewBie;  // a new player whose city hasn't been loaded yet

void Login_SendLanguageToServer();
