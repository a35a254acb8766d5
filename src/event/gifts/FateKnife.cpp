#include "event/gifts/FateKnife.h"

bool FateKnife_HasFree() { return false; }  // the lottery's list isn't kept yet
