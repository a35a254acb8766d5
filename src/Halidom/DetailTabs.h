#pragma once
#include "Halidom/Treasures.h"

// The tabs on the page of a treasure: levels, stars, and blessings once it can awaken.
void HalidomDetail_RefreshSubTab();
// Shows the bonuses of a treasure now and, unless isMaxStarLV is true, with one more star.
void HalidomDetail_MaxStarAddPoint(const Treasure& treasure, bool isMaxStarLV);
