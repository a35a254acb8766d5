#pragma once
#include "event/EventPage.h"

// Players whom the server proposes for gifts: Event_Data(type).players.
extern const EventAsk AskPlayers;

// They stand at the end of a panel's "List". It has the templates Players, with a Text and the button Other for other ones,
// and Player, with Portrait, Name and Send.
struct GiftLook {
  int side;             // of the bag, from which the gift is chosen
  bool framed = false;  // the portrait: the player's own picture in its frame
  int giftsOf = 0;      // the event that says what can be given
};
void GiftList_Add(const EventPage& page, const Node& panel, const GiftLook& look);
