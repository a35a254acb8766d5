#pragma once

// Opens a dialog with the first stage of the campaign that drops the item. Does nothing if no stage drops it.
void CommUIFunc_OpenItemSourceJumpPage(int itemId);
// Opens a dialog after a battle that has dropped an item for a building. Its button loads the city and shows where to build.
void CommUIFunc_GetItemJumpToMainCity(int itemId, int buildingType);
