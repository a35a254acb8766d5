#pragma once

// Packs that are bought with real money, from the shop's list to the receipt that the store may forget. Payments begin in
// store/Packs.h; the server gives the goods for the store's receipt, once.

// Asks for the store's packs. The answer opens the diamond shop, unless only what is shown shall be up to date.
bool GameLogic_IapListReq(bool opensShop = true);
void Purchase_AskForPacks();  // quietly, after each login: features know what the shop sells before the player opens it
