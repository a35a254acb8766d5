#pragma once
#include <string_view>
#include <vector>

#include "UISystem/Widgets.h"

namespace protocol {
class RuneInfo;
}
struct RuneBuff;

// Shows a rune in a panel: Icon, Name, the gear that can hold it (Place1 to Place3), its "Buffs", and the buttons Dissolve
// and Compose. Hides the panel and returns false if the player no longer has the rune or if this version doesn't know it.
bool ShowRunePanel(const Node& panel, const protocol::RuneInfo& rune);

// Fills a list of the panel with bonuses, such as "Infantry attack" and "+2.5%". Each is a copy of the row "Buff".
void ShowRuneBuffs(const Node& panel, std::string_view list, const std::vector<RuneBuff>& buffs);

// The runes to dissolve, and the dialog that asks for confirmation.
void Rune_ClearRuneDissolveList();
void Rune_AddRuneDissolveList(int64_t uuid);
void Rune_OpenDissolvePage(bool fromStoreroom = false);
