#pragma once
#include <cstdint>
#include <vector>

// For many objects, the map receives only the IDs of players and alliances. These functions request their names and other
// details, which the account data then keeps.
void worldmap_RequestSimpleUser(int64_t userID);
void worldmap_RequestSimpleUserByArray(const std::vector<int64_t>& userIDs);
void worldmap_RequestSimpleAlliance(int allianceID);
void worldmap_RequestSimpleAllianceByArray(const std::vector<int>& allianceIDs);

// Fill in the names that texts and portraits still wait for, if they are known now.
void worldmap_RefreshSimpleUserInfoOnUI();
void worldmap_RefreshSimpleAllianceInfoOnUI();
