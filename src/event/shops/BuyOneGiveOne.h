#pragma once

// A chain of packs: what is bought opens the gift behind it.
void Event_BuyOneGiveOnetOpen();
