#pragma once

// Handles the client configuration, which ends the first login batch. Then the city loads, or the opening scene for a new
// player. After a quick reconnect, the player stays in the same scene.

extern bool m_isNewBie;  // a new player whose city hasn't been loaded yet

void Login_SendLanguageToServer();
