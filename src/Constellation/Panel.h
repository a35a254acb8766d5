#pragma once
#include <cstdint>

#include "UISystem/Widgets.h"

namespace protocol {
class StarEquip;
}

// One constellation on any page. Its look: the Arrow to its place, Back1, Back2, Picture, Star, Name, and the buttons Lock
// and Unlock.
void Star_ShowLook(const Node& panel, const protocol::StarEquip& star);

// The panel with what it gives and what can be done to it; hidden for one that is gone. In the storeroom nothing is worn.
enum class StarPanel { Bag, Storeroom };
void Star_ShowPanel(const Node& panel, int64_t uuid, StarPanel where);

// In a cell of a list: its Icon, the marks Locked and Worn, and its identifier, for which UI_MarkCells looks.
void Star_ShowCell(const Node& cell, const protocol::StarEquip& star);

void Constellation_OpenConsDetailPage(int64_t uuid);  // what it gives at its highest level
