#pragma once

// The chests that the player purifies in the arena, one at a time, and then opens.
void Barbarian_Open();         // requests the chests; the response opens the page
bool Barbarian_CheckNotice();  // returns whether the player has a chest
bool Barbarian_NeedShow();     // returns whether the player has chests, but none is being purified
void Barbarian_RefreshProg();  // shows the layers above the arena again, which the page has hidden
