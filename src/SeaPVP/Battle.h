#pragma once
#include <vector>

#include "UISystem/Changed.h"
#include "host/Held.h"
#include "host/MapLevel.h"
#include "protobuf/sea3.pb.h"

// The player's current sea battle: the latest data from the server, and the player's choices. Cities are ships in it.
struct SeaBattle {
  Held<protocol::SeaTroopNtf> troops;  // cityarmy: the highest type first
  Held<protocol::SeaDelayMessageList> phases;
  Held<protocol::SeaMiscInfo> figures;
  Held<protocol::SeaMapCircle> circle;  // the circle of safe water; also the position of the air drop
  Held<protocol::SeaPvPUserItems> bag;
  Held<protocol::SeaBoxList> chests;
  std::vector<protocol::SeaNews> news;       // received while the menu bar was closed
  Held<protocol::SeaPvPUserRevive> revival;  // the offer to return after the ship was lost
  bool returns = false;                      // the player has opened the page that chooses soldiers for the return
  int64_t returned = -1;                     // the end of the accepted offer, which may arrive again; -1 for none
  Held<protocol::SeaSettlementInfo> result;  // not empty once the battle has ended for the player
  bool line = false;                         // whether the player wants to see the line from the ship to the last safe water
  bool isLineHidden = false;                 // true while the ship sails, until the player asks for the line
};
extern SeaBattle g_seaBattle;
extern Changed SeaBattle_Changed;

void SeaBattle_Begin();  // call whenever the map opens with the player's ship
void SeaBattle_End();    // call when the ship is a city again: deletes all data of the battle

template <class Message>
void SeaBattle_Keep(Held<Message> SeaBattle::*what, Held<Message> message) {
  g_seaBattle.*what = std::move(message);
  SeaBattle_Changed();
}

// Returns the current phase, with a type such as SEA_WAIT_USER_JOIN. Empty between two phases.
const protocol::SeaDelayMessage& SeaBattle_Phase();
bool SeaBattle_IsEndKnown();              // whether the position of the last safe water is known
bool SeaBattle_IsSafe(zgame::Tile tile);  // whether there is no poison; true everywhere before the first circle

constexpr char kSeaBar[] = "UI/Event_SeaPVP_mainmenubar";
