#pragma once
#include <map>


extern std::map<int, int> g_godStateListInGodSelPage;  // the status of each god that a new player can choose
