#pragma once
#include <functional>
#include <string>

#include "chat/Share.h"

// The player says a few words and picks who reads them: a public channel, or a chat of his own.
struct ShareQuestion {
  std::string caption;          // what he shares
  int limit = SHARE_COORD;      // how it counts (see chat/ShareLimit.h)
  std::function<Share()> what;  // as it is when he has picked
};
void ShareQuestion_Ask(ShareQuestion question);
