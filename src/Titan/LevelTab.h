#pragma once

struct ExpItems;

// What a titan's next level takes at once, before it is taken.
void TitanDetail_ShowExpItemsConfirmPage(int titanId, const ExpItems& items, int toLevel);
