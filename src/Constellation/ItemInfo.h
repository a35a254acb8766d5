#pragma once
#include <string>
#include <string_view>

#include "host/DataManager.h"

// What a constellation is and does, as a rich text; "" for one that the tables lack.
std::string Constellation_GetItemInfoStr(int id, int star, int level);
// What 2 or 4 pieces of a set do. The title has a place for their number; colours open as in rich texts.
std::string Constellation_GetSetDetailStr(int pieces, const zgame::DataRow& set, std::string_view title = {},
                                          std::string_view color = {});
std::string Constellation_PosToRomanNum(int position);  // "(IV)"

// How much of an attribute a constellation gives, from the amount that its effect stores.
double Constellation_GetBuffValue(const zgame::DataRow& constellation, int star, int level, double stored);
