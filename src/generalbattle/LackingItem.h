#pragma once

// A campaign stage that drops the item, and the way there. Nothing for an item that no stage drops.
void CommUIFunc_OpenItemSourceJumpPage(int itemId);
// In the campaign: an item was found that a building of the city needs. The player goes there to build it.
void CommUIFunc_GetItemJumpToMainCity(int itemId, int buildingType);
