#pragma once

// The player's bag.
void ShopBag_RefreshDiamond();
