#include "hero/Employ.h"

#include "host/Log.h"

using zgame::Note;

void Hero_Employ_RefreshOtherInfo() { Note(__func__); }
void Hero_Employ_Show_OpenHero(int, int) { Note(__func__); }
