#pragma once

void MapSearch_FindRebel(int kind, int param = 0);  // the answer shows where one stands
