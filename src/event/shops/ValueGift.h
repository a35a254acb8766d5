#pragma once

// A series of packs for money, each with what it would cost for itself; the last one brings all others.
void EventValueGiftOpen();
