#pragma once

// The chests that the arena purifies, one after another.
void Barbarian_Open();         // asks for them; the answer opens their page
bool Barbarian_CheckNotice();  // there is one
bool Barbarian_NeedShow();     // there is one, and none is being purified
void Barbarian_RefreshProg();  // shows again what floats above the arena, once its page has closed
