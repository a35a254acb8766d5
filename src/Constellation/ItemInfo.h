#pragma once
#include <string>
#include <string_view>

#include "host/DataManager.h"

// Returns the name, attributes and set bonuses of a constellation as a rich text, or "" if it isn't in the table.
std::string Constellation_GetItemInfoStr(int id, int star, int level);
// Returns the bonuses for 2 or 4 constellations of a set. The title can have a placeholder for that number. The color is an
// opening markup tag.
std::string Constellation_GetSetDetailStr(int pieces, const zgame::DataRow& set, std::string_view title = {},
                                          std::string_view color = {});
std::string Constellation_PosToRomanNum(int position);  // "(IV)"

// Returns the amount of an attribute, calculated from the amount that the table of effects stores.
double Constellation_GetBuffValue(const zgame::DataRow& constellation, int star, int level, double stored);
