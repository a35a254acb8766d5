#pragma once
#include "event/EventPage.h"

// The exchange of a festival, on the page's panel "Store". Over it stands what is sold for money: a line of text, and the way
// to the packs.
void FestivalStore_Show(const EventPage& page, std::string_view textKey, void (*goToPacks)());
