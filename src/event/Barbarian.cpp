#include "event/Barbarian.h"

// No chests are kept yet.
bool Barbarian_CheckNotice() { return false; }
bool Barbarian_NeedShow() { return false; }
