#pragma once
#include "event/EventPage.h"

// Players whom the server suggests for gifts (Event_Data(type).players).
extern const EventAsk AskPlayers;

// Adds the players to the end of a panel's "List". The panel has the templates Players, with a Text and the button Other,
// which requests other players, and Player, with Portrait, Name and Send.
struct GiftLook {
  int side;             // where the gifts are: kBagItems or kBagGoods
  bool framed = false;  // shows the player's own picture in its frame
  int giftsOf = 0;      // the event that limits which gifts can be sent; 0 for none
};
void GiftList_Add(const EventPage& page, const Node& panel, const GiftLook& look);
