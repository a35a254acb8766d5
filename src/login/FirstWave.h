#pragma once

// The end of the first wave: the client's configuration arrives, and the game goes on into the city, or into the
// opening of a new player. After a quick reconnect it goes on where it was.

extern bool m_isNewBie;  // a new player, until his city was loaded once

void Login_SendLanguageToServer();
