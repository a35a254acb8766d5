#pragma once
#include <cstdint>
#include <vector>

// The names of players and alliances reach the map by ID only. These ask the server for the rest, which the account keeps.
void worldmap_RequestSimpleUser(int64_t userID);
void worldmap_RequestSimpleUserByArray(const std::vector<int64_t>& userIDs);
void worldmap_RequestSimpleAlliance(int allianceID);
void worldmap_RequestSimpleAllianceByArray(const std::vector<int>& allianceIDs);

// Who waits for a name gets it, if it is known by now.
void worldmap_RefreshSimpleUserInfoOnUI();
void worldmap_RefreshSimpleAllianceInfoOnUI();
