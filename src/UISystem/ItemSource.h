#pragma once
#include <functional>
#include <string>
#include <vector>

#include "host/UIManager.h"

// A way to more of an item. Without a picture it leads to the shop.
struct ItemWay {
  std::string picture, text;
  zgame::NodeHandler go;
  int id = 0;  // its button holds it
};
// The ways that the item's row names, those that an operation makes of their kind and value, and those that all features
// share: the shop, its packs and the golden age. A way without an operation is left out.
std::vector<ItemWay> ItemSource_Ways(int itemId, const std::function<ItemWay(int kind, int value)>& own = {});
// The page "UI/Hero_ItemSource" with them; no page for an item that doesn't exist.
zgame::Page ItemSource_Open(int itemId, const std::vector<ItemWay>& ways);

// A campaign stage that drops the item, and the way there. Nothing for an item that no stage drops.
void CommUIFunc_OpenItemSourceJumpPage(int itemId);
// In the campaign: an item was found that a building of the city needs. The player goes there to build it.
void CommUIFunc_GetItemJumpToMainCity(int itemId, int buildingType);
