/*
 * Finds an item's price through the text ID in its data row, which is the key of the shop table.
 */
#include "UISystem/ShopPrice.h"

#include "Enum/DataFile.h"
#include "core/GameData.h"

int CommUIFunc_GetShopPrice(int itemId) {
  const std::string& key = GetGameData(DataFileItem, itemId).GetChar("ItemID");
  zgame::DataRow goods = GetGameData(DataFileShop, key);
  // The row with "_1" counts if the plain row is missing or marked INT_FastBuy.
  if (!goods || goods.GetInt("INT_FastBuy") == 1) goods = GetGameData(DataFileShop, key + "_1");
  return goods.GetInt("INT_ShopPrice");
}
