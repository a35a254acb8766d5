#include "event/dungeon/Roguelike.h"

#include "Enum/Cmd.h"
#include "core/Packet.h"
#include "host/Log.h"
#include "protobuf/hero.pb.h"

using zgame::Note;

void Event_RoguelikeMain_RefreshItem() { Note(__func__); }
Held<protocol::BaseHero> Event_RoguelikeMain_GetHeroByID(int) { return {}; }
Held<protocol::BaseHero> Event_RoguelikeMain_GetStartHeroByID(int) { return {}; }

// No run is kept yet.
RogueRound Event_RoguelikeMain_GetCurLayerAndLayerRound() { return {}; }
RogueFails Event_RoguelikeMain_GetFailTimes() { return {}; }
void Event_RoguelikeMain_ReqRogueFightNtf() { Packet_Cmd(ROUGE_DUNGEON_REFRESH_REQ); }
