#pragma once
#include "event/EventPage.h"

// Shows the exchange store of a festival in the page's panel "Store". Above it are a text about packs and a button that
// opens them.
void FestivalStore_Show(const EventPage& page, std::string_view textKey, void (*goToPacks)());
