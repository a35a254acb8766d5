#pragma once
#include "practice/Map.h"

namespace practice {

constexpr zgame::Tile kAltar{480, 500};  // of the gods, on the map of every kingdom

}  // namespace practice
