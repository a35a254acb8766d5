#pragma once
#include <cstdint>
#include <string>

#include "host/Widget.h"

// A player's portrait in its frame, added below a node.
void CommUIFunc_SetPlayerAvatarAndFrame(const zgame::Node& node, int icon, const std::string& avatar, int64_t userId,
                                        int frameId);

// A player's portrait without a frame: the one of a special user, his own picture, or the standard one of the icon ID.
void CommUIFunc_SetPlayerAvatar(int64_t userId, int icon, std::string_view avatar, zgame::ImageView image);

// Users that belong to the game, such as the lords of an invasion.
struct SpecialUser {
  std::string icon, name;  // "" for any other user
};
SpecialUser CommUIFunc_GetSpecialIconName(int64_t userId);
