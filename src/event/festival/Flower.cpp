#include "event/festival/Flower.h"

#include "core/Module.h"
#include "core/Number.h"
#include "outside/NotAvailable.h"

std::vector<int> g_flowerTitleTab;

bool EventFlower_CanTran() { return !g_flowerTitleTab.empty(); }
bool EventFlower_IsFlower(int itemID) { return TableFind(g_flowerItemIDs, itemID); }
void EventFlower_Go() { NotAvailable(__func__); }

MODULE(Events, EventFlower) { g_flowerTitleTab.clear(); }
