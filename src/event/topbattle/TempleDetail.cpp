#include "event/topbattle/TempleDetail.h"

#include "outside/NotAvailable.h"

void TopBattle_PopMenuDetail_OpenPage(int, int, int) { NotAvailable(__func__); }
