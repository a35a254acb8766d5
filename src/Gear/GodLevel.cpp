#include "Gear/GodLevel.h"

#include "host/Log.h"

using zgame::Note;

void GearHero_RefreshOlympusInfo() { Note(__func__); }
void Gear_RefreshForgeGodInfo() { Note(__func__); }
void Gear_RefreshSuitListGodInfo() { Note(__func__); }
void Gear_RefreshBagGodInfo() { Note(__func__); }
