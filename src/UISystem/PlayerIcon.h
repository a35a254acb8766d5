#pragma once
#include <cstdint>
#include <string>

#include "UISystem/Widgets.h"

// Show a player's portrait in its frame (0: none). The first function adds a portrait to a node, the second one fills an
// existing portrait. `avatar` tells where the player's own photo is. Until it is on the device, they show the picture
// `icon`.
void CommUIFunc_SetPlayerAvatarAndFrame(Node node, int icon, const std::string& avatar, int64_t userId, int frameId);
void CommUIFunc_SetPlayerIconWidget(const Node& widget, int icon, const std::string& avatar, int64_t userId,
                                    int frameId = 0);

// Show the picture without a frame. The second function also knows the special users below.
void CommUIFunc_SetPlayerFaceIconWidget(ImageView image, int icon, std::string_view avatar, int64_t userId);
void CommUIFunc_SetPlayerAvatar(int64_t userId, int icon, std::string_view avatar, ImageView image);

// Users that aren't players, such as the Persian army.
struct SpecialUser {
  std::string icon, name;  // "" for any other user
};
SpecialUser CommUIFunc_GetSpecialIconName(int64_t userId);
