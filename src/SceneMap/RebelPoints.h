#pragma once

// The pages from which monsters are attacked show the points that an attack costs.
void worldmap_RebelPointChgRefresh(int change);
