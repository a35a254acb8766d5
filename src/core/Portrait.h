#pragma once
#include <string>
#include <string_view>

std::string Util_GetIconImageFile(int iconId);  // a player's portrait
std::string Util_GetMyIconImageFile();

// Ask the device platform for the address of a social-network portrait.
void Facebook_GetIconUrl(std::string_view userId);
void GooglePlus_GetIconUrl();
void Twitter_GetIconUrl();
