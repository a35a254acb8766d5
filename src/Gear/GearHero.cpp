#include "Gear/GearHero.h"

#include "host/Log.h"

void GearHero_OpenPage(int) { zgame::Note(__func__); }
