/*
 * Passes the function's own name to NotAvailable instead of opening a page.
 */
#include "outside/MapSearch.h"

#include "UISystem/NotAvailable.h"

void MapSearchPage_OpenPage() { NotAvailable(__func__); }
