#pragma once
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"

namespace protocol {
class RuneInfo;
}
struct RuneBuff;

// A rune on a page: Icon, Name, the pieces that it fits (Place1 to Place3), its "Buffs", and the buttons Dissolve and Compose.
// False for one that the player no longer has, or that this version doesn't know: the panel is hidden.
bool ShowRunePanel(const Node& panel, const protocol::RuneInfo& rune);

// Bonuses in a panel's list of that name, each a copy of its row "Buff": "Attack", "+2.5%".
void ShowRuneBuffs(const Node& panel, std::string_view list, const std::vector<RuneBuff>& buffs);

// The runes that are to be broken up, and the question about them.
void Rune_ClearRuneDissolveList();
void Rune_AddRuneDissolveList(int64_t uuid);
void Rune_OpenDissolvePage(bool fromStoreroom = false);
