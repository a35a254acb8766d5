/*
 * Passes the request to open the map search on to NotAvailable.
 */
#include "ui/MapSearch.h"

#include "ui/NotAvailable.h"

void MapSearchPage_OpenPage() { NotAvailable(__func__); }
