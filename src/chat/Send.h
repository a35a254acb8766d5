#pragma once
#include <cstdint>
#include <string>

#include "chat/Share.h"

// Where words go: to one player, or into a channel by its key.
struct ChatTarget {
  int64_t player = 0;
  std::string channel = {};
};

// Chat_Send({.player = 1001}, "Hello"). False when nothing went out: a muted player is told until when.
bool Chat_Send(const ChatTarget& to, const std::string& words, const Share& what = {});
