#pragma once
// What the files of the dungeon share.
#include "core/Waiting.h"
#include "event/dungeon/Roguelike.h"
#include "protobuf/hero.pb.h"
#include "protobuf/rogue3.pb.h"

struct Run {
  Wanted wanted, scouts;  // its page, the line-up of a boss
  Held<protocol::RougeBattleInfo> record;
  Held<protocol::RougeNewFightChooseInfo> start;  // with whom it can begin, until the player has chosen
  Held<protocol::OpenRoundChooseInfo> kinds;      // of the current round, to choose from
  Held<protocol::RougeScoutAck> boss;             // as scouted
  Held<protocol::RandomEntryInfo> entry;          // an event or a star sign that is offered
  bool answered = false;                          // the player has taken or left it, and the server hasn't said no
  int choice = 0, choiceOf = 0;                   // what the panel of the page offers, and of which round
};
extern Run g_run;

constexpr char kRunPage[] = "UI/Event_RoguelikeMain", kRunEntryPage[] = "UI/Event_Rroguelike";
