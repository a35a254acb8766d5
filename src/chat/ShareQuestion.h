#pragma once
#include <functional>
#include <string>

#include "chat/Share.h"

// The dialog for sharing: the player writes a text and chooses a public channel, a private chat, a group or a room.
struct ShareQuestion {
  std::string caption;          // the title of the mail, or the position of the tile
  int limit = SHARE_COORD;      // the kind for the share limit (chat/ShareLimit.h)
  std::function<Share()> what;  // called when the player taps a button for a channel
};
void ShareQuestion_Ask(ShareQuestion question);
