#pragma once
#include "shopbag/ShopBag.h"

constexpr int kDragonItem = 18701;  // works on one server only, and one at a time

// What the buttons of an item do: each kind of item has its own way to be used.
void Click_Use(int itemID, const Recipient& to = {});
void Click_Get(int itemID, const Recipient& to = {});
void Shopbag_ConfirmUse(int itemID, const Recipient& to = {});  // one, at once

// The player says how many: to buy, to use or to give. A stage of the campaign is what challenge items are used for.
void ShopBag_BuyOrUseMoreOpen(int itemID, bool buy, const Recipient& to = {}, int dungeonID = 0);

int ShopBag_GetBoxBatchUseMaxLimit();                // of chests that are opened at once
void DivinityPointsUseLimit(int itemID, int count);  // uses them, but asks first when points would be lost
