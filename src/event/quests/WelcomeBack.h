#pragma once

// What awaits a player who returns after a long time.
void Event_WelcomeBackMainRefresh();
