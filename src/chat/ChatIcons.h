#pragma once
#include <cstdint>
#include <string>

// Portraits that players took with their cameras, as far as they are on this device.
void Chat_Helper_CreateIconFileNameMap();
bool Chat_Helper_GetIconTextureReady(int64_t userId);
std::string Chat_Helper_GetIconTexture(int64_t userId);
