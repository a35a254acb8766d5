#pragma once

// Finds tiles of the world map by what stands on them.
void MapSearchPage_OpenPage();
