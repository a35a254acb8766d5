#pragma once
#include "event/EventPage.h"

// Requests the players whom the server suggests for gifts (Event_Data(type).players).
extern const EventAsk AskPlayers;

// Adds a heading and the players to the end of a panel's "List". The panel has the template Players for the heading, with a
// Text and the button Other, which requests other players, and the template Player with Portrait, Name and Send.
struct GiftLook {
  int side;             // where the gifts are: kBagItems or kBagGoods
  bool framed = false;  // shows the players' own pictures, with their frames
  int giftsOf = 0;      // the event that determines which gifts can be sent; 0 for none
};
void GiftList_Add(const EventPage& page, const Node& panel, const GiftLook& look);
