#pragma once
#include <string_view>

#include "core/ItemList.h"
#include "host/Action.h"

// Whether the player breaks up what the text names, and which items he gets back. The operation holds what is broken up,
// by its ID: what lies under the question may change meanwhile.
void AskDissolve(std::string_view text, const ItemList& yields, Action ok);
