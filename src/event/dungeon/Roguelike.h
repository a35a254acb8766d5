#pragma once
#include "host/Held.h"

namespace protocol {
class BaseHero;
}

// The dungeon that is new with each run.
// The heroes of the run, and those offered at its start; empty for a stranger.
Held<protocol::BaseHero> Event_RoguelikeMain_GetHeroByID(int heroID);
Held<protocol::BaseHero> Event_RoguelikeMain_GetStartHeroByID(int heroID);

// The run as it stands: the layer and its round that come next, and the defeats. 0 when nothing is known of them.
struct RogueRound {
  int layer = 0, round = 0;
};
struct RogueFails {
  int count = 0, most = 0;
};
RogueRound Event_RoguelikeMain_GetCurLayerAndLayerRound();
RogueFails Event_RoguelikeMain_GetFailTimes();
void Event_RoguelikeMain_ReqRogueFightNtf();  // asks for it anew
