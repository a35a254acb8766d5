#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "host/Action.h"

// The game's tables and the texts of one language ("en"). Both answer what is wrong with the files, a line each
// ("data/ItemsData.csv:12: no key"); none is good news.
std::vector<std::string> LoadDataFiles();
std::vector<std::string> LoadText(std::string_view languageCode);

// Names the first broken file to the player, and what he can do; he may have it tried again. Does nothing for good news.
void ExplainBrokenFile(const std::vector<std::string>& problems, Action retry);
