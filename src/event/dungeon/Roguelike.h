#pragma once
#include "host/Held.h"

namespace protocol {
class BaseHero;
}

// The dungeon that is new with each run.
void Event_RoguelikeMain_RefreshItem();
// The heroes of the run, and those offered at its start; empty for a stranger.
Held<protocol::BaseHero> Event_RoguelikeMain_GetHeroByID(int heroID);
Held<protocol::BaseHero> Event_RoguelikeMain_GetStartHeroByID(int heroID);
