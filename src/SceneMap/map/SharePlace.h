#pragma once
#include "SceneMap/tile/MapTarget.h"
#include "chat/Share.h"

// Lets the player share a tile of the world map in the chat, with a short message.
void SharePlace_Open(int server, zgame::Tile tile);
// An empty object stands for bare ground.
PosShareInfo WorldmapBuilding_CreateShareInfoData(const zgame::CWildMapBuilding& object);
