#pragma once

struct ExpItems;

// The dialog with the items that a titan's next level uses up.
void TitanDetail_ShowExpItemsConfirmPage(int titanId, const ExpItems& items, int toLevel);
