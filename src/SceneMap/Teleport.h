#pragma once

namespace protocol {
class TilePos;
}

// The city moves next to that of the player's lover.
void WorldmapBuilding_StartToLoveTeleport(const protocol::TilePos& lover);
