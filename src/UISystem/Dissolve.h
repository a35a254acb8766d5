#pragma once
#include <string_view>

#include "core/ItemList.h"
#include "host/Action.h"

// Asks whether to dissolve something, and shows the items that the player gets back. `ok` must capture an ID, because the
// data behind the dialog may change while it is open.
void AskDissolve(std::string_view text, const ItemList& yields, Action ok);
