#pragma once
#include <functional>
#include <string>
#include <vector>

#include "host/UIManager.h"

// A place where the player can get more of an item. Without a picture, its row is a copy of the template "Shop".
struct ItemWay {
  std::string picture, text;
  zgame::NodeHandler go;
  int id = 0;  // stored on its button
};
// Returns the sources from the item's table row, which lists their kinds (SOURCE_TYPE_...) and values. `own` can create some
// of them. The others come from features, which register their kinds with ItemSource_On in their MODULE. Sources without a
// `go` are left out.
std::vector<ItemWay> ItemSource_Ways(int itemId, const std::function<ItemWay(int kind, int value)>& own = {});
// Opens the page "UI/Hero_ItemSource" with these sources. Returns an empty page if the item doesn't exist.
zgame::Page ItemSource_Open(int itemId, const std::vector<ItemWay>& ways);
void ItemSource_On(int kind, std::function<ItemWay(int itemId, int value)> way);
