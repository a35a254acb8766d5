#pragma once

// The shop of the ship in the dock.
bool DackShop_CheckNeedSaleNotice();  // it has a sale that the player hasn't seen
