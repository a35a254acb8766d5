#pragma once
#include <cstdint>
#include <string>

#include "UISystem/Widgets.h"

// A player's portrait in its frame (0: none), added below a node or painted into one that is there already. The avatar
// names the player's own picture; until it is on the device, and without one, the standard one of the icon ID shows.
void CommUIFunc_SetPlayerAvatarAndFrame(Node node, int icon, const std::string& avatar, int64_t userId, int frameId);
void CommUIFunc_SetPlayerIconWidget(const Node& widget, int icon, const std::string& avatar, int64_t userId,
                                    int frameId = 0);

// The same without a frame. The second also knows the special users.
void CommUIFunc_SetPlayerFaceIconWidget(ImageView image, int icon, std::string_view avatar, int64_t userId);
void CommUIFunc_SetPlayerAvatar(int64_t userId, int icon, std::string_view avatar, ImageView image);

// Users that belong to the game, such as the lords of an invasion.
struct SpecialUser {
  std::string icon, name;  // "" for any other user
};
SpecialUser CommUIFunc_GetSpecialIconName(int64_t userId);
