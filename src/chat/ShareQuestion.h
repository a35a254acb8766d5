#pragma once
#include <functional>
#include <string>

#include "chat/Share.h"

// The dialog for sharing: the player writes a text and chooses a public channel or a private chat.
struct ShareQuestion {
  std::string caption;          // the name of what is shared
  int limit = SHARE_COORD;      // the kind for the share limit (chat/ShareLimit.h)
  std::function<Share()> what;  // called when the player has chosen the channel
};
void ShareQuestion_Ask(ShareQuestion question);
