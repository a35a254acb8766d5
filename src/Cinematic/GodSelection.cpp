#include "Cinematic/GodSelection.h"

std::map<int, int> g_godStateListInGodSelPage;

void GodSelection_Load() { g_godStateListInGodSelPage = {{1, 0}, {2, 0}, {3, 0}}; }
