#pragma once
#include <cstdint>
#include <string>

#include "host/Widget.h"

// A player's portrait in its frame, added below a node.
void CommUIFunc_SetPlayerAvatarAndFrame(const zgame::Node& node, int icon, const std::string& avatar, int64_t userId,
                                        int frameId);
