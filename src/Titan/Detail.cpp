#include "Titan/Detail.h"

#include "host/Log.h"

void TitanDetail_RefreshSubTab() { zgame::Note(__func__); }
