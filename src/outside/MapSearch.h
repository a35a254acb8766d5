#pragma once

// Finds tiles of the world map by what stands on them.
void MapSearchPage_OpenPage();
void MapSearch_FindRebel(int kind, int param = 0);  // the answer shows where one stands
