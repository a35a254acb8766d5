#pragma once
#include <string>

// A player may share the same thing into the same channel five times, so that no channel is flooded. Counts the share
// when it may go out. The kind is SHARE_COORD or SHARE_FIGHTMAIL, the key names the channel and what is shared.
bool Gamelogic_CheckShare(int kind, const std::string& key);
