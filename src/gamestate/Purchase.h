#pragma once

// Packs that are bought with real money, from the shop's list to the receipt that the store may forget. Payments begin in
// core/StorePacks.h; the server gives the goods for the store's receipt, once.
void Purchase_Load();

bool GameLogic_IapListReq();  // asks for the store's packs; the answer opens the diamond shop
