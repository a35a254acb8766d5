#pragma once
#include "SceneMap/tile/MapTarget.h"
#include "chat/Share.h"

// A place of the world map is told to others, with a few words.
void SharePlace_Open(int server, zgame::Tile tile);
PosShareInfo WorldmapBuilding_CreateShareInfoData(const zgame::CWildMapBuilding& object);  // empty: bare ground
