#pragma once
#include <cstdint>

#include "SceneMap/tile/TileMenu.h"

namespace protocol {
class TilePos;
}

// Moves of the city for which the player chooses no free tile: to a random place, next to his lover, and as a ship at sea.

void WorldmapBuilding_ClickToUseRandomTeleport(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_ExcuteRandomTelportInSelfServer();  // with an item, or with one that he buys for it

void WorldmapBuilding_ClickToLoveTeleport(const MapTarget& target, const TileChoice& choice);  // asks where the lover is
void WorldmapBuilding_StartToLoveTeleport(const protocol::TilePos& lover);                     // the answer
void WorldmapBuilding_ClickExcuteLoveTeleport();
void WorldmapBuilding_ExcuteLoveTeleport();

extern int64_t m_SeaPVPMoveCD;  // until then the crew rests, in server milliseconds
void WorldmapBuilding_ClickSeaPVPMove(const MapTarget& target, const TileChoice& choice);
