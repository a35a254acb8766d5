#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Portraits that players took with their cameras, as far as they are on this device.
void Chat_Helper_CreateIconFileNameMap();
std::string Chat_Helper_GetFormattedIconUrl(std::string_view icon);  // "facebook|address|file" without its first part
// Fetches one by the text that his account has for it: "address|file", or "facebook|address|file".
void Chat_Helper_GetIcon(int64_t userId, std::string_view icon);
bool Chat_Helper_GetIconTextureReady(int64_t userId);
std::string Chat_Helper_GetIconTexture(int64_t userId);
