#pragma once
#include <cstdint>

#include "UISystem/Widgets.h"

namespace protocol {
class StarEquip;
}

// Parts of the pages that show a constellation.

// Shows the picture and the name of a constellation in the controls Arrow (points to its slot), Back1, Back2, Picture, Star
// and Name. Sets up the buttons Lock and Unlock.
void Star_ShowLook(const Node& panel, const protocol::StarEquip& star);

// Shows the bonuses and commands of a constellation. Hides the panel if the player no longer owns the constellation. The
// storeroom has no button to equip it.
enum class StarPanel { Bag, Storeroom };
void Star_ShowPanel(const Node& panel, int64_t uuid, StarPanel where);

// Fills a cell of a list: Icon, and the marks Locked and Worn. Stores the ID of the constellation for UI_MarkCells.
void Star_ShowCell(const Node& cell, const protocol::StarEquip& star);

void Constellation_OpenConsDetailPage(int64_t uuid);  // shows the bonuses at the highest level and those of the set
