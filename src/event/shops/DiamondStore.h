#pragma once

// A store of an event that takes diamonds.
void Event_DiamondShopOpen();
