#pragma once

int WorldMap_XerxesRPValue(int monsterId);  // the action points that an attack on it costs

// The pages from which monsters are attacked show the points that an attack costs.
void worldmap_RebelPointChgRefresh(int change);
