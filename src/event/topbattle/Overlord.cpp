/*
 * Reports the page as not available, whatever tile or sequence ID is given.
 */
#include "event/topbattle/Overlord.h"

#include "outside/NotAvailable.h"

void TopBattle_PopMenuDetail_OpenPage(int, int, int) { NotAvailable(__func__); }
