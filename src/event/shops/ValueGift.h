#pragma once

// An event with packs for real money. Each shows a higher price for comparison, and the last pack contains all others.
void EventValueGiftOpen();
