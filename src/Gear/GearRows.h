#pragma once
#include <functional>
#include <vector>

#include "UISystem/UIManager.h"

// Pieces of gear that can be forged, in the page's "List": a "Row" each, and below it its bonuses, one of the blocks "Lines2"
// to "Lines5". Bonuses that the player has chosen are told apart. A row is a copy of the page's, or one that is kept.
using RowOf = std::function<Layout(const Node& original, int lines)>;  // lines 0: the row itself
void ShowGearRows(const Page& page, const std::vector<int>& gearIDs, const std::vector<int>& chosenBuffs,
                  const RowOf& rowOf);

// Rows that outlive their page, by their place from 1. A block of another number of lines than 2 to 5 counts as one of two.
Layout Gear_GetCachedPanel(int index);  // none beyond the last
void Gear_AddPanelToCache(const Layout& panel);
void Gear_PerClearForgePanel();
Layout Gear_GetCachedTextPanel(int index, int lines);
void Gear_AddTextPanelToCache(const Layout& panel, int lines);
void Gear_PerClearTextPanel();
