#pragma once

int CommUIFunc_GetShopPrice(int itemId);  // in diamonds; 0 when the shop doesn't sell it
