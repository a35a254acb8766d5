#pragma once
// What the files of the dungeon share.
#include "core/Waiting.h"
#include "event/dungeon/Roguelike.h"
#include "protobuf/hero.pb.h"
#include "protobuf/rogue3.pb.h"

struct Run {
  Wanted opens, starts, rounds, scouts;  // its page, with whom to begin, the kinds of a round, a boss's line-up
  Wanted deed;                           // whatever else the player has done: the next record answers it
  Held<protocol::RougeBattleInfo> record;
  Held<protocol::RougeNewFightChooseInfo> start;  // with whom it can begin, until the player has chosen
  Held<protocol::OpenRoundChooseInfo> kinds;      // of the current round, to choose from
  Held<protocol::RougeScoutAck> boss;             // as scouted
  Held<protocol::RandomEntryInfo> entry;          // an event or a star sign that is offered, until the player answers
  Held<protocol::RandomEntryInfo> taken;          // one that he wants; the server may say no
};
extern Run g_run;

constexpr char kRunPage[] = "UI/Event_RoguelikeMain", kRunEntryPage[] = "UI/Event_Rroguelike";
