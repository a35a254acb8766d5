#pragma once
#include "UISystem/Widgets.h"

void Halidom_OpenBuffList();  // the page with the sum of the bonuses of all listed treasures
// The page of a collection: its treasures, and the bonuses of each level.
void Halidom_OpenGrounpPop(int id);
void Halidom_ClickGroup(const Node& sender);  // `sender` holds the ID of the collection
