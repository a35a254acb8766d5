#pragma once

// Two events in which the player draws gifts for an item that he has found.
void Event_GiftOpen();  // with chests for his points
void Event_GiftRefresh();
void Event_GiftItemOpen();  // with ranks
void Event_GiftItemRefresh();
