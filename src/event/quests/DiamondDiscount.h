#pragma once

// The factor on the shop's prices: lower while the event runs that rewards spending. Gifts and what is owned have none.
double Event_UseDiamondDiscount(bool isBag, bool isSend);
