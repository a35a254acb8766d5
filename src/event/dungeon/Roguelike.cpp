#include "event/dungeon/Roguelike.h"

#include "host/Log.h"

using zgame::Note;

void Event_RoguelikeMain_RefreshItem() { Note(__func__); }
