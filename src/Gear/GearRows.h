#pragma once
#include <functional>
#include <vector>

#include "UISystem/UIManager.h"

// Fills the "List" of a page with gear that can be forged. Each piece has a copy of "Row", and below it a block with its
// bonuses, "Lines2" to "Lines5". The chosen bonuses are green. `rowOf` returns the copies, new or cached.
using RowOf = std::function<Layout(const Node& original, int lines)>;  // lines: 0 for "Row"
void ShowGearRows(const Page& page, const std::vector<int>& gearIDs, const std::vector<int>& chosenBuffs,
                  const RowOf& rowOf);

// Rows that are kept after their page closes, by index, starting at 1. A block with fewer than 2 or more than 5 lines counts
// as one with 2.
Layout Gear_GetCachedPanel(int index);  // empty if there is no such row
void Gear_AddPanelToCache(const Layout& panel);
void Gear_PerClearForgePanel();
Layout Gear_GetCachedTextPanel(int index, int lines);
void Gear_AddTextPanelToCache(const Layout& panel, int lines);
void Gear_PerClearTextPanel();
