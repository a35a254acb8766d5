#pragma once
#include "practice/Map.h"

// The altar of the gods, a place on the map of every kingdom.
namespace practice {

constexpr zgame::Tile kAltar{480, 500};

}  // namespace practice
