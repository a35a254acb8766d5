#include "Halidom/Bag.h"

#include "outside/NotAvailable.h"

void Halidom_BagOpenMaxInfo(int) { NotAvailable(__func__); }
void Halidom_BagOpenDetail(int) { NotAvailable(__func__); }
