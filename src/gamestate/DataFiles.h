#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "host/Action.h"

// Load the tables of the game, and the texts of one language ("en"). Both return the problems in the files, such as
// "data/ItemsData.csv:12: no key", or an empty list if the files are intact.
std::vector<std::string> LoadDataFiles();
std::vector<std::string> LoadText(std::string_view languageCode);

// Names the first damaged file in a dialog, whose button calls `retry`. Does nothing if there are no problems.
void ExplainBrokenFile(const std::vector<std::string>& problems, Action retry);
