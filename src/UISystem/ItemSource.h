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
// The ways that the item's row names, by their kind (SOURCE_TYPE_...) and value. A page may make some itself; the others are
// made by the features to which they lead, which say so as they load. A way without an operation is left out.
std::vector<ItemWay> ItemSource_Ways(int itemId, const std::function<ItemWay(int kind, int value)>& own = {});
// The page "UI/Hero_ItemSource" with them; no page for an item that doesn't exist.
zgame::Page ItemSource_Open(int itemId, const std::vector<ItemWay>& ways);
void ItemSource_On(int kind, std::function<ItemWay(int itemId, int value)> way);
