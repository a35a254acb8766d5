#include "event/topbattle/Titles.h"

#include "outside/NotAvailable.h"

void TopBattle_PopMenuDetail_OpenTitleEmploy(int64_t) { NotAvailable(__func__); }
void TopBattle_PopMenuDetail_OpenTitleEmploy2(int64_t) { NotAvailable(__func__); }
