#pragma once

// An event with a store that sells items for diamonds.
void Event_DiamondShopOpen();
