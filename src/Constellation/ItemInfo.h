#pragma once
#include <string>

// What a constellation is and does, as a rich text; "" for one that the tables lack.
std::string Constellation_GetItemInfoStr(int id, int star, int level);
