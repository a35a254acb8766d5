#include "generalbattle/Chapter.h"
#include "outside/NotAvailable.h"

// The page of a stage comes later.
void generalbattle_OpenDungeonDetailPage(int, bool) { NotAvailable(__func__); }
void generalbattle_CloseDungeonDetailPage() {}
