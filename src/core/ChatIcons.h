#pragma once
#include <cstdint>
#include <string>
#include <string_view>

// Players can use a photo as their portrait. These functions load the photos and store the latest ones on the device.
void Chat_Helper_CreateIconFileNameMap();
// Removes the first part of "facebook|address|file". Returns "" for other texts.
std::string Chat_Helper_GetFormattedIconUrl(std::string_view icon);
// Loads the photo of a player. `icon` is the text in the account data: "address|file" or "facebook|address|file".
void Chat_Helper_GetIcon(int64_t userId, std::string_view icon);
bool Chat_Helper_GetIconTextureReady(int64_t userId);
std::string Chat_Helper_GetIconTexture(int64_t userId);
