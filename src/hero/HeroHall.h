#pragma once

void Hero_Hall_Open(int tab = 1, int bagTab = 1);
void Hero_Hall_RedPointUpdateCallback(int updateType = 0);  // 0: whatever changed
void Hero_Hall_RefreshTab3();  // the bag
