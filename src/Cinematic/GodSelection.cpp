#include "Cinematic/GodSelection.h"

#include "core/Module.h"

std::map<int, int> g_godStateListInGodSelPage;

MODULE(Features, GodSelection) { g_godStateListInGodSelPage = {{1, 0}, {2, 0}, {3, 0}}; }
