#include "event/dungeon/Roguelike.h"

#include "host/Log.h"
#include "protobuf/hero.pb.h"

using zgame::Note;

void Event_RoguelikeMain_RefreshItem() { Note(__func__); }
Held<protocol::BaseHero> Event_RoguelikeMain_GetHeroByID(int) { return {}; }
Held<protocol::BaseHero> Event_RoguelikeMain_GetStartHeroByID(int) { return {}; }
