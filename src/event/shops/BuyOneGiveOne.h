#pragma once

// An event with a chain of packs and gifts. Buying a pack unlocks the gift after it.
void Event_BuyOneGiveOnetOpen();
