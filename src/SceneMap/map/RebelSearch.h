#pragma once

void MapSearch_FindRebel(int kind, int param = 0);  // the response shows a monster of this kind on the map
