#pragma once
#include <vector>

#include "UISystem/Widgets.h"
#include "host/Held.h"

namespace protocol {
class IAPPackageInfo;
}
using Pack = Held<protocol::IAPPackageInfo>;

// Rows with packs for real money on event pages. Request the lists with AskPacks, and read them with Pack_All or
// Event_Packs.

// Fills a row: Item1, Item2... and More, the VIP points Vip, the remaining number Limit, and the button Buy with the price.
void Pack_ShowRow(const Node& row, const Pack& pack);
void Pack_ShowItems(const Node& row, const Pack& pack);
std::vector<Pack> Pack_All(int list);  // in the order in which the server sent them
