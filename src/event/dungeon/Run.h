#pragma once
// The data of the current dungeon run, which the files of this folder share.
#include "core/Waiting.h"
#include "event/dungeon/Roguelike.h"
#include "protobuf/hero.pb.h"
#include "protobuf/rogue3.pb.h"

struct Run {
  Wanted openRequest, startOptionsRequest, roundKindsRequest, scoutRequest;
  // The response to the choice of a hero, round or reward: a new record, or an offered event or star sign.
  Wanted actionRequest;
  Held<protocol::RougeBattleInfo> record;
  Held<protocol::RougeNewFightChooseInfo> startOptions;  // heroes and buffs to choose from; cleared after the choice
  Held<protocol::OpenRoundChooseInfo> roundKinds;        // the kinds of round that the player can choose from
  Held<protocol::RougeScoutAck> scoutedBoss;             // the scouted army of a boss
  Held<protocol::RandomEntryInfo> offeredEntry;   // a random event or star sign, until the player accepts or declines it
  Held<protocol::RandomEntryInfo> acceptedEntry;  // the accepted offer; offered again if the server refuses
};
extern Run g_run;

constexpr char kRunPage[] = "UI/Event_RoguelikeMain", kRunEntryPage[] = "UI/Event_Rroguelike";
