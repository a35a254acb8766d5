#pragma once

namespace protocol {
class BaseTitanInfo;
}

// The player's titan has a new level or a new star, and what that brings.
enum class TitanGrowth { Level = 1, Star };
void TitanDetail_ShowSuccPageByType(const protocol::BaseTitanInfo& before, const protocol::BaseTitanInfo& now,
                                    TitanGrowth kind);
