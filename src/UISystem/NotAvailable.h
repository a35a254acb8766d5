#pragma once
#include <string_view>

// Tells the player that a feature isn't available, and closes the spinner. `operation` is its name in the log.
void NotAvailable(std::string_view operation);
