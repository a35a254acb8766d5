#pragma once

int CommUIFunc_GetShopPrice(int itemId);  // in diamonds; 0 if the shop doesn't sell the item
