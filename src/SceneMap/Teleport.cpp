/*
 * Passes the running function's own name to the log.
 */
#include "SceneMap/Teleport.h"

#include "host/Log.h"

void WorldmapBuilding_StartToLoveTeleport(const protocol::TilePos&) { zgame::Note(__func__); }
