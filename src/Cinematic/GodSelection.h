#pragma once
#include <map>

void GodSelection_Load();

extern std::map<int, int> g_godStateListInGodSelPage;  // the status of each god that a new player can choose
