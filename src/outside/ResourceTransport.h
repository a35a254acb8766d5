#pragma once
#include <cstdint>
#include <string>
#include <vector>

// Sends resources to an ally, or to a building of an event.
void ResourceTransportOpenPage(int64_t userID, const std::string& name, int x, int y, int icon);
void ResourceTransportOpenPageForEventTransport(int configID, const std::string& name, const std::string& icon,
                                                const std::vector<int>& hiddenTypes, int x, int y, bool toAltar = false);
void ResourceTransport_RefreshPageNtf();
