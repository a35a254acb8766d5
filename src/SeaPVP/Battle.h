#pragma once
#include <vector>

#include "UISystem/Changed.h"
#include "host/Held.h"
#include "host/MapLevel.h"
#include "protobuf/sea3.pb.h"

// The sea battle in which the player's ship is: the last that the server told of each thing.
struct SeaBattle {
  Held<protocol::SeaTroopNtf> troops;  // those in the city with the highest type first
  Held<protocol::SeaDelayMessageList> phases;
  Held<protocol::SeaMiscInfo> figures;
  Held<protocol::SeaMapCircle> circle;  // of safe water, with the air drop
  Held<protocol::SeaPvPUserItems> bag;
  Held<protocol::SeaBoxList> chests;
  std::vector<protocol::SeaNews> news;       // that came while the bar was closed
  Held<protocol::SeaPvPUserRevive> revival;  // how the player may come back
  bool returns = false;                      // he has gone to choose soldiers for that
  int64_t returned = -1;                     // the end of the offer that he has taken: it may come twice
  Held<protocol::SeaSettlementInfo> result;  // it is over for him
  bool line = false;                         // from the ship to the last circle, if he wants to see it
};
extern SeaBattle g_seaBattle;
extern Changed SeaBattle_Changed;

void SeaBattle_Begin();  // the ship has come to the sea, or its player back to it
void SeaBattle_End();    // it is at home: nothing of the battle shows there, or in the next one

template <class Message>
void SeaBattle_Keep(Held<Message> SeaBattle::*what, Held<Message> message) {
  g_seaBattle.*what = std::move(message);
  SeaBattle_Changed();
}

// The phase that runs now, by its SEA_WAIT_USER_JOIN...; an empty one between two.
const protocol::SeaDelayMessage& SeaBattle_Phase();
bool SeaBattle_IsEndKnown();              // where the last safe water will be
bool SeaBattle_IsSafe(zgame::Tile tile);  // from the poison; before the first circle all water is

constexpr char kSeaBar[] = "UI/Event_SeaPVP_mainmenubar";
