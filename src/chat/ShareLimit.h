#pragma once
#include <string>

// Limits how often the player shares the same thing in the same channel. Counts the share, or returns false after five of
// them. kind: SHARE_COORD or SHARE_FIGHTMAIL. key: the channel and what is shared.
bool Gamelogic_CheckShare(int kind, const std::string& key);
