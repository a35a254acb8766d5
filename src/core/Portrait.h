#pragma once
#include <string>
#include <string_view>

std::string Util_GetIconImageFile(int iconId);  // the image file of a player's portrait
std::string Util_GetMyIconImageFile();

// Request the address of a portrait in a social network from the device platform.
void Facebook_GetIconUrl(std::string_view userId);
void GooglePlus_GetIconUrl();
void Twitter_GetIconUrl();
