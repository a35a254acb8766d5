#include "host/calls.h"

void Gamelogic_Update(int state, int invalidCount, double seconds) {}
