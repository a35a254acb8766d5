#pragma once
#include <cstdint>

// The names of players and alliances reach the map by ID only. These ask the server for the rest, which the account keeps.
void worldmap_RequestSimpleUser(int64_t userID);
void worldmap_RequestSimpleAlliance(int allianceID);

