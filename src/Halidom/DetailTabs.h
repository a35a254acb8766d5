#pragma once
#include "Halidom/Treasures.h"

// What the page of a treasure has for its growth: levels, stars, and blessings once it awakens.
void HalidomDetail_RefreshSubTab();
// The rows that tell what it gives, and what one star more would.
void HalidomDetail_MaxStarAddPoint(const Treasure& treasure, bool isMaxStarLV);
