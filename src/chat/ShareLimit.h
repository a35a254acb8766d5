#pragma once
#include <string>

// Limits how often the player can share the same thing in the same channel. Returns false after five times; otherwise counts
// this one and returns true. kind: SHARE_COORD or SHARE_FIGHTMAIL. key: the channel and what is shared.
bool Gamelogic_CheckShare(int kind, const std::string& key);
