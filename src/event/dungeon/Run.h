#pragma once
// What the files of the dungeon share.
#include "core/Waiting.h"
#include "event/dungeon/Roguelike.h"
#include "protobuf/hero.pb.h"
#include "protobuf/rogue3.pb.h"

struct Run {
  Wanted openRequest, startOptionsRequest, roundKindsRequest, scoutRequest;
  Wanted actionRequest;  // whatever else the player has done: the next record answers it
  Held<protocol::RougeBattleInfo> record;
  Held<protocol::RougeNewFightChooseInfo> startOptions;  // with whom it can begin, until the player has chosen
  Held<protocol::OpenRoundChooseInfo> roundKinds;        // of the current round, to choose from
  Held<protocol::RougeScoutAck> scoutedBoss;             // as scouted
  Held<protocol::RandomEntryInfo> offeredEntry;          // an event or a star sign that is offered, until the player answers
  Held<protocol::RandomEntryInfo> acceptedEntry;         // one that he wants; the server may say no
};
extern Run g_run;

constexpr char kRunPage[] = "UI/Event_RoguelikeMain", kRunEntryPage[] = "UI/Event_Rroguelike";
