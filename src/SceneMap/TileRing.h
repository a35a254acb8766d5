#pragma once
#include "SceneMap/MapTarget.h"

namespace protocol {
class ResTileDetail;
}

// The menu of a tile as a ring around it, which moves with the map.
void TileRing_Open(const MapTarget& target);
void TileRing_ShowResource(const protocol::ResTileDetail& resource);  // the server has told more about it
void TileRing_Close();
