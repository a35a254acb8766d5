#include "outside/MapSearch.h"

#include "outside/NotAvailable.h"

void MapSearchPage_OpenPage() { NotAvailable(__func__); }
