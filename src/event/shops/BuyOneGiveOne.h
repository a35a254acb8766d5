#pragma once

// An event with a chain of packs and gifts. Most gifts are unlocked when the pack before them is sold out.
void Event_BuyOneGiveOnetOpen();
