#pragma once
#include "shopbag/ShopBag.h"

constexpr int kDragonItem = 18701;  // the player can use it only in the kingdom of the dragon battle, one at a time

// The actions of an item's buttons. Each kind of item is used in its own way.
void Click_Use(int itemID, const Recipient& to = {});
void Click_Get(int itemID, const Recipient& to = {});
void Shopbag_ConfirmUse(int itemID, const Recipient& to = {});  // uses or gives one item without a question

// Asks how many items to buy, use or give. dungeonID: the stage of the campaign for which the player gets more attempts.
void ShopBag_BuyOrUseMoreOpen(int itemID, bool buy, const Recipient& to = {}, int dungeonID = 0);

int ShopBag_GetBoxBatchUseMaxLimit();                // how many chests the player can open at once
void DivinityPointsUseLimit(int itemID, int count);  // uses the items, but asks first if points would be lost
