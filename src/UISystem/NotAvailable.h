#pragma once
#include <string_view>

// The player has asked for a page that the game doesn't have yet: he is told so, and nothing waits for an answer.
void NotAvailable(std::string_view operation);
