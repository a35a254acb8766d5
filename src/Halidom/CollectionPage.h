#pragma once
#include "UISystem/Widgets.h"

void Halidom_OpenBuffList();  // opens the page with the total bonuses of the listed treasures, increased by collections
// The page of a collection: its treasures, and the bonuses of each level.
void Halidom_OpenGrounpPop(int id);
void Halidom_ClickGroup(const Node& sender);  // `sender` holds the ID of the collection
