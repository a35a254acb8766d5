#pragma once
#include "UISystem/Widgets.h"

void Halidom_OpenBuffList();  // what all treasures give together
// A collection: its treasures, and what they give together.
void Halidom_OpenGrounpPop(int id);
void Halidom_ClickGroup(const Node& sender);  // a button that holds its ID
