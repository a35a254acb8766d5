#include "event/dungeon/RunPage.h"

#include "host/Log.h"

void Event_RoguelikeMain_RefreshItem() { zgame::Note(__func__); }
