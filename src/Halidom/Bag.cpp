#include "Halidom/Bag.h"

#include "ui/NotAvailable.h"

void Halidom_BagOpenMaxInfo(int) { NotAvailable(__func__); }
void Halidom_BagOpenDetail(int) { NotAvailable(__func__); }
