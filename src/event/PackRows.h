#pragma once
#include <vector>

#include "UISystem/Widgets.h"
#include "host/Held.h"

namespace protocol {
class IAPPackageInfo;
}
using Pack = Held<protocol::IAPPackageInfo>;

// Packs for money on the pages of events. The lists are asked for with AskPacks and read with Event_Packs.

// A row with Item1, Item2... and More, the VIP points Vip, what is left Limit, and the button Buy with the price.
void Pack_ShowRow(const Node& row, const Pack& pack);
void Pack_ShowItems(const Node& row, const Pack& pack);
std::vector<Pack> Pack_All(int list);  // as the server has them
