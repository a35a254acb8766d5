#pragma once
#include <cstdint>

#include "SceneMap/tile/TileMenu.h"

namespace protocol {
class TilePos;
}

// Relocations of the player's city to a random tile or next to the player's lover, and moves of the ship in the sea battle.

void WorldmapBuilding_ClickToUseRandomTeleport(const MapTarget& target, const TileChoice& choice);
void WorldmapBuilding_ExcuteRandomTelportInSelfServer();  // uses the item for it; buys one if the player has none

void WorldmapBuilding_ClickToLoveTeleport(const MapTarget& target, const TileChoice& choice);  // requests where the lover is
void WorldmapBuilding_StartToLoveTeleport(const protocol::TilePos& lover);                     // called with the response
void WorldmapBuilding_ClickExcuteLoveTeleport();
void WorldmapBuilding_ExcuteLoveTeleport();

extern int64_t m_SeaPVPMoveCD;  // server time in ms when the ship can move again
void WorldmapBuilding_ClickSeaPVPMove(const MapTarget& target, const TileChoice& choice);
