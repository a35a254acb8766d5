#include "shopbag/DackShop.h"

// The ship's goods aren't kept yet.
bool DackShop_CheckNeedSaleNotice() { return false; }
