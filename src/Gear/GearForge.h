#pragma once

void GearForge_OpenPage(int gearID);

// The place of a pack of that kind in the diamond shop's list, whose tab it chooses; -1 when the shop has none.
int GearForge_FindPackForMonSuit(int packKind);
