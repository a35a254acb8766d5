#include "event/dungeon/Roguelike.h"

#include "Enum/Cmd.h"
#include "core/Packet.h"
#include "protobuf/hero.pb.h"

Held<protocol::BaseHero> Event_RoguelikeMain_GetHeroByID(int) { return {}; }
Held<protocol::BaseHero> Event_RoguelikeMain_GetStartHeroByID(int) { return {}; }

// No run is kept yet.
RogueRound Event_RoguelikeMain_GetCurLayerAndLayerRound() { return {}; }
RogueFails Event_RoguelikeMain_GetFailTimes() { return {}; }
void Event_RoguelikeMain_ReqRogueFightNtf() { Packet_Cmd(ROUGE_DUNGEON_REFRESH_REQ); }
